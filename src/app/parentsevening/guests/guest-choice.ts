import { Injectable, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { UserService } from '../../core/session/user-service';
import { joinName } from '../../core/utilities/join-name';
import { sameId } from '../../core/utilities/same-id';
import { LearnerContact } from '../../records/services/contacts-data-service';
import { Booking } from '../booking/booking';
import { GuestEntry } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { getIds } from '../services/teacher-slots';
import { GuestContact } from './guests';

/** The one guest whom a parent may bring to an event. It changes only by the steps that the school confirms. */
@Injectable()
export class GuestChoice {
  private readonly _isDemo = inject(DemoModeService).isDemoMode;
  private readonly _requestService = inject(RequestService);
  private readonly _service = inject(ParentsEveningService);
  private readonly _userService = inject(UserService);
  private _booking!: Booking;
  private _guest: GuestEntry | null = null;

  contacts: GuestContact[] = [];
  isLoading = false;

  get selected(): GuestContact | null {
    return this.contacts.find(({ id }) => sameId(id, this._guest?.guest_user_id)) ?? null;
  }

  async start(booking: Booking): Promise<void> {
    this._booking = booking;
    this._guest = booking.model.guests?.[0] ?? null;
    this.isLoading = true;
    try {
      this.contacts = await this._loadContacts();
    } finally {
      this.isLoading = false;
    }
  }

  readonly choose = async (contact: GuestContact | null): Promise<void> => {
    if (this._guest ? sameId(this._guest.guest_user_id, contact?.id) : !contact) return;
    try {
      if (!this._guest || (await this._remove(this._guest))) await (contact && this._add(contact));
    } catch (failure) {
      // It may be that only the answer was lost.
      void this._readAgain();
      throw failure;
    }
    await this._readAgain();
  };

  private async _readAgain(): Promise<void> {
    // The demo's event never has a guest.
    if (this._isDemo) return;
    const take = () => (this._guest = this._booking.model.guests?.[0] ?? null);
    await this._booking.reload().then(take).catch(reportFault);
  }

  private async _remove({ guest_user_id, guest_user_type }: GuestEntry): Promise<boolean> {
    const event_id = this._booking.eventId;
    const { guest_deleted } = await this._service.guestRemove({ event_id, guest_user_id, guest_user_type });
    if (guest_deleted) this._guest = null;
    return !!guest_deleted;
  }

  private async _add({ id }: GuestContact): Promise<void> {
    const link = this._service.createGuestObject(this._userService.user!.id, id, this._booking.eventId);
    const { follower_added } = await this._service.guestAdd(link);
    if (follower_added) this._guest = link;
  }

  private async _loadContacts(): Promise<GuestContact[]> {
    const learner_ids = getIds(this._booking.model.options.header, (column) => column.learner_id);
    type Reply = { contacts?: (LearnerContact & { name?: string })[] | null };
    const { contacts } = await this._requestService.getData<Reply>('learners', 'learner_parents', { learner_ids });
    // The demo's answer holds the whole school.
    const isAsked = ({ learners }: LearnerContact) =>
      !this._isDemo || learners?.some(({ id }) => learner_ids.some((asked) => sameId(asked, id)));
    return (contacts ?? [])
      .filter(isAsked)
      .map((contact) => ({ id: contact.id, name: contact.name || joinName(contact) }));
  }
}
