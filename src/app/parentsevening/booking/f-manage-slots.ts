import { Component, computed, inject, input, signal } from '@angular/core';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { BookingCell } from '../services/booking-grid';
import { Id } from '../services/evening-records';
import { BookingDesk, narrowBooking, narrowCancellation } from './booking-requests';
import { NarrowLine, freeCells } from './narrow-days';
import { SlotFacts, bookingParent } from './slot-facts';
import { SlotForm } from './slot-form';

/** The narrow list's form: it books one of a teacher's times of the day, or cancels the one that is booked. */
@Component({
  selector: 'f-manage-slots',
  imports: [BInputContainer, BSelect, EditForm, SlotFacts, WithFloatLabel],
  template: `
    @let cell = booked() ?? line().cells[0];
    <edit-form
      [action]="booked() ? 'ACTION_WORD.UNBOOK' : 'ACTION_WORD.BOOK'"
      [dismissal]="booked() ? 'ACTION_WORD.CLOSE' : 'ACTION_WORD.CANCEL'"
      [deletes]="!!booked()"
      [save]="send"
    >
      <slot-facts
        [facts]="[
          ['DATE_TIMING.DATE', booked() ? cell.start_time : cell.start_time.slice(0, 10)],
          ['ROLE.TEACHER', cell.teacherName],
          ['EVENT.TEACHER_LOCATION', cell.teacher_location ?? ''],
          ['TIMETABLE.SUBJECT', cell.subject],
          ['ROLE.LEARNER', cell.learnerName],
          ['ROLE.PARENT', currentParent()],
          ['PARENTS_EVENING.NOTE', cell.notesToTeacher || undefined],
        ]"
      />
      @if (!booked()) {
        <b-select
          label="PARENTS_EVENING.AVAILABLE_SLOTS"
          placeholder="PARENTS_EVENING.SELECT_TIME"
          itemLabel="time"
          itemValue="slot_id"
          [items]="freeSlots()"
          [isSearchable]="false"
          [isRequired]="true"
          [value]="slotId()"
          (valueChange)="chosen.set($event)"
        />
        @if (cell.parents.length > 1) {
          <b-select
            label="FORM_SELECT.SELECT_PARENT"
            placeholder="FORM_SELECT.SELECT_PARENT"
            itemValue="id"
            [itemLabel]="joinName"
            [items]="cell.parents"
            [isSearchable]="false"
            [isRequired]="true"
            [(value)]="entries.parentId"
          />
        }
        <b-input-container caption="PARENTS_EVENING.COMMENT">
          <textarea #note withFloatLabel (input)="entries.note = note.value"></textarea>
        </b-input-container>
      }
    </edit-form>
  `,
})
export class FManageSlots extends SlotForm {
  private readonly _isEmployee = inject(RoleFlagsService).isEmployee;

  readonly line = input.required<NarrowLine>();
  /** The booking to cancel; without one the form books. */
  readonly booked = input<BookingCell>();
  readonly desk = input.required<BookingDesk>();

  protected readonly chosen = signal<Id | null>(null);
  protected readonly freeSlots = computed(() => freeCells(this.line(), this.desk().grid));
  /** None once somebody else has taken it. */
  protected readonly slotId = computed(
    () => this.freeSlots().find(({ slot_id }) => slot_id === this.chosen())?.slot_id ?? null,
  );
  protected readonly currentParent = computed(() => {
    const booked = this.booked();
    return booked && this._isEmployee ? (bookingParent(booked) ?? '') : undefined;
  });

  protected readonly send = () => {
    const { booker, book, unbook } = this.desk();
    const booked = this.booked();
    if (booked) return unbook(narrowCancellation(booked), booked.slot_id);
    return book(narrowBooking(booker, this.line().cells[0], this.slotId()!, this.entries));
  };
}
