import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { BookingCell } from '../services/booking-grid';
import { BookingDesk, wideBooking } from './booking-requests';
import { SlotFacts } from './slot-facts';
import { SlotForm } from './slot-form';

/** Books a free cell of the wide grid. */
@Component({
  selector: 'f-booked-slot',
  imports: [BInputContainer, BSelect, EditForm, I18nPipe, SlotFacts, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.BOOK" [save]="book">
      <slot-facts
        [facts]="[
          ['DATE_TIMING.DATE', cell().start_time],
          ['ROLE.TEACHER', cell().teacherName || undefined],
          ['TIMETABLE.SUBJECTS', cell().subject],
          ['ROLE.LEARNER', cell().learnerName],
        ]"
      />
      @if (cell().parents.length) {
        <b-select
          label="FORM_SELECT.SELECT_PARENT"
          placeholder="FORM_SELECT.SELECT_PARENT"
          itemValue="id"
          [itemLabel]="joinName"
          [items]="cell().parents"
          [isSearchable]="false"
          [isRequired]="true"
          [(value)]="entries.parentId"
        />
      }
      <b-input-container caption="PARENTS_EVENING.COMMENT">
        <textarea
          #note
          withFloatLabel
          [placeholder]="'PARENTS_EVENING.ADD_COMMENT' | i18n"
          (input)="entries.note = note.value"
        ></textarea>
      </b-input-container>
    </edit-form>
  `,
})
export class FBookedSlot extends SlotForm {
  readonly cell = input.required<BookingCell>();
  readonly desk = input.required<BookingDesk>();

  protected readonly book = () => this.desk().book(wideBooking(this.desk().booker, this.cell(), this.entries));
}
