/*
 * Asks the service, as soon as the form starts, which rooms a lesson can move to, and passes the
 * chosen one to the opener's `onSubmit`. The answer fills `rooms`, the select writes `roomId`, and
 * `submit` brings the two together again. While the request runs, the select and both buttons are
 * disabled; an empty answer puts a message in the select's place and keeps the main button
 * disabled.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Action } from '../../core/flow/action';
import { Latest } from '../../core/flow/latest';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { Busy } from '../../ui/forms/busy';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { AvailableRoom, Reservation } from '../services/booking-records';
import { ResourceReservationService } from '../services/resource-reservation-service';

/** Offers the rooms that are free for a lesson. Its opener moves it. */
@Component({
  selector: 'f-resource-reservation-move',
  imports: [BLoader, BSelect, Busy, I18nPipe],
  template: `
    <form #form novalidate (submit)="submit($event, form)">
      <div class="modal__body">
        @if (rooms?.length === 0) {
          <p role="status">{{ 'RESOURCE_BOOKING.NO_ROOM_FREE' | i18n }}</p>
        } @else {
          <b-select
            name="room"
            placeholder="-"
            itemValue="resource_id"
            label="RESOURCE_BOOKING.SELECT_ROOM"
            [isRequired]="true"
            [isSearchable]="false"
            [isDisabled]="loading.isRunning"
            [items]="rooms"
            [(value)]="roomId"
          />
        }
        @if (loading.isRunning) {
          <b-loader />
        }
      </div>
      <div class="modal__foot">
        <button type="button" class="button _quiet" [disabled]="loading.isRunning" (click)="onCancel()()">
          {{ 'ACTION_WORD.CANCEL' | i18n }}
        </button>
        <button
          type="submit"
          class="button _main"
          [disabled]="loading.isRunning || rooms?.length === 0"
          [busy]="moving"
        >
          {{ 'ACTION_WORD.MOVE' | i18n }}
        </button>
      </div>
    </form>
  `,
})
export class FResourceReservationMove implements OnInit {
  private readonly _service = inject(ResourceReservationService);

  readonly reservation = input.required<Pick<Reservation, 'timetable_entry_id'>>();
  readonly onCancel = input.required<() => unknown>();
  readonly onSubmit = input.required<(room: AvailableRoom) => unknown>();

  protected readonly loading = new Latest();
  protected readonly moving = new Action();
  /** None until the school has answered. */
  protected rooms: AvailableRoom[] | null = null;
  /**
   * Bound both ways to the select, and null until a room is picked, in which case `submit` finds
   * no room.
   */
  protected roomId: AvailableRoom['resource_id'] | null = null;

  /**
   * Required inputs can't be read in the constructor, so the request starts here. The reservation
   * must carry a `timetable_entry_id`, since the `!` checks nothing at run time. An answer without
   * rooms becomes an empty list, because the template shows its message for length 0 and not for
   * null.
   */
  ngOnInit(): void {
    this.loading
      .run(
        () => this._service.getTimetableEntryAvailableRooms(this.reservation().timetable_entry_id!),
        ({ rooms }) => (this.rooms = rooms ?? []),
      )
      .catch(reportFault);
  }

  protected submit(event: Event, form: HTMLFormElement): void {
    event.preventDefault();
    // The select holds just the id, while the opener wants the whole record. The comparison is
    // strict, so an id of another type would match nothing.
    const room = this.rooms?.find(({ resource_id }) => resource_id === this.roomId);
    // `novalidate` lets the submit event through with no room chosen. `checkValidity` then fires
    // `invalid` on the fields that fail, without the browser's own bubbles.
    if (room) void this.moving.run(() => this.onSubmit()(room));
    else form.checkValidity();
  }
}
