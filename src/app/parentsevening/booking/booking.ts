import { signal } from '@angular/core';
import { closeMessage, reportFault } from '../../core/faults/faults';
import { Action } from '../../core/flow/action';
import { Latest } from '../../core/flow/latest';
import { sameId } from '../../core/utilities/same-id';
import { BookingCell, BookingGrid } from '../services/booking-grid';
import { CancellationRequest, EventRecord, GuestEntry, Id, SlotBookingRequest } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { Booker, BookingDesk } from './booking-requests';

interface BookingModel {
  options: BookingGrid;
  emailme?: boolean;
  event?: EventRecord | null;
  guests?: GuestEntry[] | null;
}

/**
 * One family's side of one event, for as long as its page is open. It is made by the page's load and keeps whom that
 * was for, so nothing that it sends or reads later can be about somebody else.
 */
export class Booking implements BookingDesk {
  private readonly _load = new Latest();
  private readonly _model = signal<BookingModel>(null!);
  readonly emailing = new Action();

  constructor(
    private readonly _service: ParentsEveningService,
    readonly eventId: number,
    readonly booker: Booker,
    model: BookingModel,
    /** Reads the event again, for the parent whom the school has named in its reply. */
    readonly read: (parentId?: Id | null) => Promise<BookingModel>,
  ) {
    this._model.set(model);
  }

  get model(): BookingModel {
    return this._model();
  }

  get grid(): BookingGrid {
    return this.model.options;
  }

  readonly book = (request: SlotBookingRequest) =>
    this._follow(this._service.book(request), () => this._isBooked(request, request.slot_id));

  readonly unbook = async (request: CancellationRequest, slotId: Id) => {
    // The call names no time, so it would take away the one to which the family has moved.
    await this.reload();
    if (!this._isBooked(request, slotId)) return this._service.tellBookingChanged();
    await this._follow(this._service.unbook(request), () => !this._isBooked(request, slotId));
  };

  emailMe(): void {
    const done = () => this._service.tellSuccess();
    void this.emailing.run(() => this._service.sendEmailMeRequest(this.eventId), { done });
  }

  async reload(parentId?: Id | null): Promise<void> {
    await this._load.run(
      () => this.read(parentId),
      (model) => this._model.set(model),
    );
  }

  private _isBooked({ learner_id, teacher_id, parent_id }: CancellationRequest, slotId: Id): boolean {
    const isIt = (cell: BookingCell) =>
      cell.booked &&
      sameId(cell.slot_id, slotId) &&
      sameId(cell.learner_id, learner_id) &&
      sameId(cell.teacher_id, teacher_id) &&
      // Staff who book for their own child are known by another id than as parents.
      (this.booker.as === 'staffParent' || !parent_id || sameId(cell.parent_id, parent_id));
    return this.grid.body.some(({ rows }) => rows.some(({ cells }) => cells.some(isIt)));
  }

  /** The form waits for the new grid; if that does not come, the change stands all the same. */
  private async _follow(change: Promise<{ parent_id?: Id | null }>, isDone: () => boolean): Promise<void> {
    try {
      const { parent_id } = await change;
      await this.reload(parent_id).catch(reportFault);
    } catch (failure) {
      // Somebody else may have the time by now, or the family itself by a try whose answer was lost.
      await this.reload().catch(reportFault);
      if (!isDone()) throw failure;
      closeMessage(failure);
    }
    this._service.tellSuccess();
  }
}
