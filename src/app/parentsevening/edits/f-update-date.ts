import { Component, ElementRef, computed, inject, input } from '@angular/core';
import { HELD_BACK } from '../../core/faults/faults';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../ui/dates/date-formats';
import { EditForm } from '../../ui/forms/edit-form';
import { leadTo } from '../../ui/forms/is-form-complete';
import { closingError } from './booking-window';

/** Both are "YYYY-MM-DD HH:mm". */
type BookingWindow = { available_to_parents: string | null; closed_to_parents: string | null };

/** Changes when booking opens and closes. */
@Component({
  selector: 'f-update-date',
  imports: [BDateTimeSelect, EditForm],
  template: `
    <edit-form [save]="save" [reload]="reload()">
      @for (field of fields; track field.name) {
        <b-date-time-select
          placeholder="DATE_TIMING.DATE"
          [label]="field.label"
          [format]="formats.apiDateTime"
          [visibleDateFormat]="formats.libDateTime"
          [isClear]="field.name === 'closed_to_parents'"
          [error]="field.name === 'closed_to_parents' ? error : null"
          [date]="model()[field.name]"
          (dateChange)="model()[field.name] = $event ?? ''"
        />
      }
    </edit-form>
  `,
})
export class FUpdateDate {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly initialValue = input.required<BookingWindow>();
  /** May leave in the model what does not go together, and has then not saved it. */
  readonly update = input.required<(model: BookingWindow) => unknown>();
  readonly reload = input<() => unknown>();

  protected readonly formats = formats;
  protected readonly fields = [
    { name: 'available_to_parents', label: 'FORM.AVAILABLE_TO_PARENTS' },
    { name: 'closed_to_parents', label: 'FORM.CLOSED_TO_PARENTS' },
  ] as const;
  protected readonly model = computed(() => ({ ...this.initialValue() }));
  protected readonly save = async () => {
    if (!this.error) await this.update()(this.model());
    if (!this.error) return;
    leadTo(this._element.querySelector<HTMLElement>('[aria-invalid=true]'));
    throw HELD_BACK;
  };

  protected get error(): string | null {
    const { available_to_parents, closed_to_parents } = this.model();
    return closingError(available_to_parents, closed_to_parents);
  }
}
