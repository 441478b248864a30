/*
 * Shows the grid in one of three ways: an empty notice when its body has no entries, a list on a
 * mobile screen, a table otherwise. List and table only report what was picked; the handlers here
 * choose the dialog and pass it the pick together with the desk. What each push or show returns
 * goes to the one function that ownDialogs gave this component, not its list or table.
 */
import { Component, inject, input } from '@angular/core';
import { UserService } from '../../core/session/user-service';
import { DeviceService } from '../../ui/layout/device-service';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { BookingCell, BookingGrid } from '../services/booking-grid';
import { BookingList } from './booking-list';
import { BookingDesk } from './booking-requests';
import { BookingTable } from './booking-table';
import { NarrowLine } from './narrow-days';

/** An event's booking grid in the form that fits the window. Its dialogs stay when the device is turned. */
@Component({
  selector: 't-parent-event',
  imports: [BookingList, BookingTable, UiEmpty],
  template: `
    @if (!model().body.length) {
      <ui-empty icon="parentevent" text="PARENTS_EVENING.NOTHING_TO_BOOK" />
    } @else if (deviceService.isMobileScreen()) {
      <booking-list [model]="model()" (open)="showManageSlotsModal($event)" />
    } @else {
      <booking-table [model]="model()" [learnerId]="userService.user?.shownLearner?.id" (opened)="selectCell($event)" />
    }
  `,
})
export class TParentEvent {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  protected readonly deviceService = inject(DeviceService);
  protected readonly userService = inject(UserService);

  readonly model = input.required<BookingGrid>();
  readonly desk = input.required<BookingDesk>();

  /**
   * A booked cell leads to the dialog about the slot, a free one to the dialog that books it.
   */
  protected selectCell(cell: BookingCell): void {
    const scope = { cell, desk: this.desk() };
    this._own(
      cell.booked
        ? this._modalDefaultService.push({ id: 'modal-slots-info', scope, title: 'PARENTS_EVENING.SLOT_INFO' })
        : this._modalDefaultService.push({ id: 'modal-booked-slot', scope, title: 'PARENTS_EVENING.BOOK_SLOT' }),
    );
  }

  protected showManageSlotsModal(tapped: { line: NarrowLine; booked?: BookingCell }): void {
    // The desk is read at the tap. The same dialog serves both cases: a line tapped without a
    // booked cell leaves `booked` undefined in the scope, and the title changes with it.
    const scope = { ...tapped, desk: this.desk() };
    const options = { title: tapped.booked ? 'PARENTS_EVENING.SLOT_INFO' : 'PARENTS_EVENING.SLOTS_MANAGING' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-manage-slots', scope, options));
  }
}
