import { Component, inject, input, linkedSignal, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { ModalDefaultService } from '../../modals/modal-default-service';
import { formats } from '../date-formats';
import { readDate } from '../dates';

export interface DateRange {
  from: string;
  to: string;
}

/** Shows a range of dates, and picks another in a dialog. */
@Component({
  selector: 'b-date-range-select',
  imports: [I18nPipe, SvgUse],
  template: `
    <button type="button" class="button" aria-haspopup="dialog" (click)="open()">
      <svg-use name="calendar-small" class="_small" />
      @if (!from()) {
        {{ 'DATE_TIMING.SELECT_DATE_RANGE' | i18n }}
      } @else if (to()) {
        <bdi>{{ shown(from()) }} - {{ shown(to()) }}</bdi>
      } @else {
        {{ 'CALENDAR.FROM_DATE' | i18n: { DATE: shown(from()) } }}
      }
    </button>
  `,
})
export class BDateRangeSelect {
  private readonly _modalDefaultService = inject(ModalDefaultService);

  readonly dateFrom = input<string | null>();
  readonly dateTo = input<string | null>();
  readonly maxDaysRange = input<number | null>();
  readonly onChange = output<{ newValue: DateRange }>();

  // What was picked stands until the owner gives other dates.
  protected readonly from = linkedSignal(() => this.dateFrom());
  protected readonly to = linkedSignal(() => this.dateTo());

  protected shown(date: string | null | undefined): string {
    return readDate(date, formats.apiDate)?.format(formats.libDate) ?? '';
  }

  protected open(): void {
    const scope = {
      maxDaysRange: this.maxDaysRange(),
      from: this.from(),
      select: ({ from, to }: DateRange) => {
        this.from.set(from);
        this.to.set(to);
        this.onChange.emit({ newValue: { from, to } });
        modal.close();
      },
      cancel: () => modal.close(),
    };
    const title = 'DATE_TIMING.SELECT_DATE_RANGE';
    const modal = this._modalDefaultService.showModalWithTemplates('modal-select-date-range', scope, { title });
  }
}
