/*
 * Turns booking operations into named 'resourceBooking' calls: a method builds the parameters,
 * passes them to RequestService.getData and returns its promise. Failures aren't caught here, so a
 * rejected call reaches the caller. Answers are handed on as they come, except in getResources,
 * which unwraps its list. The three methods that create a record also demand a Once, which travels
 * in the argument after the parameters.
 */
import { Injectable, inject } from '@angular/core';
import { Once, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { PermissionService } from '../../core/session/permission-service';
import {
  AvailableRoom,
  DayOfReservations,
  Id,
  NewReservation,
  NewResource,
  Reservation,
  Resource,
  ResourceCategory,
  ResourceUpdate,
} from './booking-records';

/**
 * One category with several resources, so that a whole selection is added or removed in a single
 * call.
 */
interface Membership {
  category_id: Id;
  resource_ids: Id[];
}

/** Reservations, resources, their categories, and moving a lesson to another room. It keeps nothing. */
@Injectable({ providedIn: 'root' })
export class ResourceReservationService {
  private readonly _requestService = inject(RequestService);
  private readonly _permissionService = inject(PermissionService);

  /**
   * The answer isn't kept here; the permission service is asked again at each call.
   */
  canManageResources(): boolean {
    return this._permissionService.hasCapability('resourcebooking.manager');
  }

  /**
   * The type of `unseen` admits only the UNSEEN constant or nothing. It takes the same argument
   * position that a Once has in the creating calls.
   */
  getResourceReservations({ date }: { date: string }, unseen?: typeof UNSEEN): Promise<DayOfReservations> {
    return this._requestService.getData('resourceBooking', 'resource_reservations', { date }, unseen);
  }

  /**
   * Without an argument, no parameter is sent. The optional keys are those that
   * selectStblRequestParams builds, so its result can be passed straight in.
   */
  async getResources(params: { filter?: string; category_ids?: Id[] } = {}): Promise<Resource[]> {
    const { resources } = await this._requestService.getData<{ resources?: Resource[] | null }>(
      'resourceBooking',
      'resource_resources',
      { ...params },
    );
    // An answer of { resources: null }, or one without the key, becomes [], so callers can loop
    // over it unchecked.
    return resources ?? [];
  }

  createReservation(
    params: NewReservation,
    once: Once,
  ): Promise<{ success?: boolean; reservation?: Partial<Reservation> | null }> {
    return this._requestService.getData('resourceBooking', 'resource_reservation_create', { ...params }, once);
  }

  deleteReservation(reservation_id: Id): Promise<unknown> {
    return this._requestService.getData('resourceBooking', 'resource_reservation_delete', { reservation_id });
  }

  addResource(params: NewResource, once: Once): Promise<{ resource_id: Id }> {
    return this._requestService.getData('resourceBooking', 'resource_add', { ...params }, once);
  }

  deleteResource(resource_id: Id): Promise<unknown> {
    return this._requestService.getData('resourceBooking', 'resource_retire', { resource_id });
  }

  /**
   * The record's own `id` is left out of the type because the call names it `resource_id`; a
   * caller has to rename it.
   */
  updateResource(
    params: { resource_id: Id } & Omit<ResourceUpdate, 'id'>,
  ): Promise<{ success?: boolean; updated?: boolean }> {
    return this._requestService.getData('resourceBooking', 'resource_update', { ...params });
  }

  getResourceCategories(): Promise<{ categories?: ResourceCategory[] | null }> {
    return this._requestService.getData('resourceBooking', 'resource_categories');
  }

  createResourceCategory(params: { description: string }, once: Once): Promise<{ category_id: Id }> {
    return this._requestService.getData('resourceBooking', 'resource_category_create', { ...params }, once);
  }

  deleteResourceCategory(category_id: Id): Promise<unknown> {
    return this._requestService.getData('resourceBooking', 'resource_category_remove', { category_id });
  }

  addResourcesToCategory(params: Membership): Promise<unknown> {
    return this._requestService.getData('resourceBooking', 'resource_category_resource_add', { ...params });
  }

  removeResourcesFromCategory(params: Membership): Promise<unknown> {
    return this._requestService.getData('resourceBooking', 'resource_category_resource_remove', { ...params });
  }

  /**
   * The list may be null or absent and isn't replaced by [] here, so the caller must allow for
   * that.
   */
  getTimetableEntryAvailableRooms(timetable_entry_id: Id): Promise<{ rooms?: AvailableRoom[] | null }> {
    return this._requestService.getData('resourceBooking', 'timetable_entry_available_rooms', { timetable_entry_id });
  }

  postReservationMove(timetable_entry_id: Id, roomId: Id): Promise<unknown> {
    // The call takes a list though a lesson moves to one room: for room 7, `resource_ids` is [7].
    return this._requestService.getData('resourceBooking', 'timetable_entry_room_replace', {
      resource_ids: [roomId],
      timetable_entry_id,
    });
  }
}
