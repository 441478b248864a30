import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { injectFormCheck } from '../../ui/forms/form-check';

/** When one session of a new event starts, and at what time of that day it ends. */
@Component({
  selector: 'f-select-date',
  imports: [BDateTimeSelect, I18nPipe],
  template: `
    <form novalidate (submit)="submit($event)">
      <div class="modal__body pair">
        <b-date-time-select
          label="EVENT.FROM_DATE"
          format="YYYY-MM-DD HH:mm"
          visibleDateFormat="DD/MM/YYYY HH:mm"
          [isRequired]="true"
          [date]="from"
          (dateChange)="from = $event"
        />
        <b-date-time-select
          label="EVENT.TO"
          format="HH:mm"
          icon="time"
          [showHeader]="false"
          [isRequired]="true"
          [date]="to"
          (dateChange)="to = $event"
        />
      </div>
      <div class="modal__foot">
        <button type="button" class="button _quiet" (click)="cancel()()">{{ 'ACTION_WORD.CANCEL' | i18n }}</button>
        <button type="submit" class="button _main">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FSelectDate {
  private readonly _isComplete = injectFormCheck('FORM_FIELD.FILL_FIELDS');

  readonly add = input.required<(times: { from: string; to: string }) => void>();
  readonly cancel = input.required<() => void>();

  protected from: string | null = null;
  protected to: string | null = null;

  protected submit(event: Event): void {
    event.preventDefault();
    const { from, to } = this;
    if (this._isComplete(event.target as HTMLFormElement) && from && to) this.add()({ from, to });
  }
}
