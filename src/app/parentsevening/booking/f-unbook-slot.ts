import { Component, input } from '@angular/core';
import { EditForm } from '../../ui/forms/edit-form';
import { BookingCell } from '../services/booking-grid';
import { BookingDesk, wideCancellation } from './booking-requests';
import { SlotFacts, bookingParent } from './slot-facts';

/** Shows a booked cell of the wide grid, and cancels it. */
@Component({
  selector: 'f-unbook-slot',
  imports: [EditForm, SlotFacts],
  template: `
    <edit-form action="ACTION_WORD.UNBOOK" dismissal="ACTION_WORD.CLOSE" [deletes]="true" [save]="onUnbookSlot">
      <slot-facts
        [facts]="[
          ['DATE_TIMING.DATE', cell().start_time],
          ['ROLE.TEACHER', cell().teacherName || undefined],
          ['TIMETABLE.SUBJECTS', cell().subject],
          ['ROLE.PARENT', bookingParent(cell())],
          ['ROLE.LEARNER', cell().learnerName],
          ['PARENTS_EVENING.NOTE', cell().notesToTeacher || '-'],
        ]"
      />
    </edit-form>
  `,
})
export class FUnbookSlot {
  readonly cell = input.required<BookingCell>();
  readonly desk = input.required<BookingDesk>();

  protected readonly bookingParent = bookingParent;
  protected readonly onUnbookSlot = () =>
    this.desk().unbook(wideCancellation(this.desk().booker, this.cell()), this.cell().slot_id);
}
