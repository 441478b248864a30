import { DestroyRef, Injectable, Injector, inject } from '@angular/core';
import { OVERTAKEN, SESSION_ENDED, reportFault } from '../../core/faults/faults';
import { Action } from '../../core/flow/action';
import { Creation } from '../../core/flow/creation';
import { outliveSession } from '../../core/flow/outlive-session';
import { Once, UNSEEN } from '../../core/request/once';
import { isUnanswered } from '../../core/request/request-error';
import { UserService } from '../../core/session/user-service';
import { appStore } from '../../core/store/app-store';
import { sameId } from '../../core/utilities/same-id';
import { formats } from '../../ui/dates/date-formats';
import { dayjs } from '../../ui/dates/dates';
import { NotificationService } from '../../ui/notifications/notification-service';
import { toDateTime } from '../grid/model/time-helpers';
import {
  Id,
  NewReservation,
  Reservation,
  ReservationValues,
  Resource,
  ResourceUpdate,
} from '../services/booking-records';
import { ResourceReservationService } from '../services/resource-reservation-service';
import { selectStblData, setReservations, setResources } from '../store/stbl-data';
import { DayLoads } from './day-loads';

const stored = () => selectStblData(appStore.getState());
const withIds = (reservations: Reservation[]) =>
  reservations.filter((reservation): reservation is Reservation & { id: Id } => reservation.id != null);
const hasId = (id: Id | null | undefined) => (record: { id?: Id | null }) => sameId(record.id, id);

/**
 * Shows a change before the server has answered, takes it back when that refuses, and loads the server's view
 * afterwards. Each step reads the store afresh, for a load may have replaced its lists meanwhile.
 */
@Injectable()
export class ReservationSaves {
  private readonly _service = inject(ResourceReservationService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _userService = inject(UserService);
  private readonly _loads = inject(DayLoads);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _injector = inject(Injector);

  newReservation(date: string): Creation<NewReservation> {
    const roads = {
      known: () => (this._holds(date) ? withIds(stored().reservations) : null),
      read: async ({ resource_id, employee_id, start_time }: NewReservation, unseen?: typeof UNSEEN) => {
        const { reservations } = await this._service.getResourceReservations({ date }, unseen);
        const start = toDateTime(start_time, date);
        return withIds(reservations ?? []).filter(
          (other) =>
            sameId(other.resource_id, resource_id) &&
            sameId(other.employee_id, employee_id) &&
            toDateTime(other.start_time, date)?.isSame(start),
        );
      },
    };
    return new Creation(roads, this._injector);
  }

  async saveReservation(
    saving: Creation<NewReservation>,
    resource: Resource,
    date: string,
    values: ReservationValues,
    done: () => void,
  ): Promise<void> {
    const { information, repeat } = values;
    const request: NewReservation = {
      resource_id: resource.id,
      employee_id: values.employee_id ?? this._userService.user!.id,
      date,
      start_time: dayjs(values.timeFrom).format(formats.defaultTime),
      end_time: dayjs(values.timeUntil).format(formats.defaultTime),
      ...(information && { information }),
      ...(repeat && { repeat }),
    };
    const temporary: Reservation = {
      id: `tmp_${Date.now()}`,
      resource_id: resource.id,
      employee_id: request.employee_id,
      start_time: `${date} ${request.start_time}`,
      end_time: `${date} ${request.end_time}`,
      information,
      _optimistic: true,
    };
    const replaceTemporary = (...by: Reservation[]) => {
      const { reservations } = stored();
      if (!reservations.some(hasId(temporary.id))) return;
      appStore.dispatch(setReservations(reservations.flatMap((old) => (old.id === temporary.id ? by : old))));
    };

    const create = async (once: Once) => {
      appStore.dispatch(setReservations([...stored().reservations, temporary]));
      try {
        const { success, reservation } = await outliveSession(() => this._service.createReservation(request, once));
        if (success && reservation && this._holds(date)) {
          replaceTemporary({ ...temporary, ...reservation, _optimistic: false });
        }
      } catch (failure) {
        replaceTemporary();
        this._tell('RESERVATION.FAILED_CREATION', failure);
        throw failure;
      }
    };

    await saving.make(request, create, { done });
    this._loads.afterSave('reservations');
  }

  async deleteReservation(id: Id, date: string): Promise<void> {
    const removed = stored().reservations.find(hasId(id));
    appStore.dispatch(setReservations(stored().reservations.filter((reservation) => reservation !== removed)));
    const send = async () => {
      try {
        await outliveSession(() => this._service.deleteReservation(id));
      } catch (failure) {
        if (removed && this._holds(date) && !stored().reservations.some(hasId(id))) {
          appStore.dispatch(setReservations([removed, ...stored().reservations]));
        }
        this._tell('RESERVATION.FAILED_DELETION', failure);
        throw failure;
      }
    };
    const done = () =>
      void this._notificationService.showSuccessNotification({ text: 'RESERVATION.RESERVATION_DELETED' });
    await new Action().run(send, { done });
    this._loads.afterSave('reservations');
  }

  addNewResource(resource: Resource): void {
    const { resources } = stored();
    this._keep(resources.some(hasId(resource.id)) ? resources : [...resources, resource]);
  }

  updateResource(update: ResourceUpdate): void {
    if (update.id) this._keep(stored().resources.map((old) => (hasId(update.id)(old) ? { ...old, ...update } : old)));
  }

  deleteResource(id: Id): void {
    const retired = stored().resources.find(hasId(id));
    if (retired) this._keep(stored().resources.filter((resource) => resource !== retired));
  }

  private _keep(resources: Resource[]): void {
    appStore.dispatch(setResources(resources));
    this._loads.afterSave('resources');
  }

  /** The store's reservations are still those of this day. */
  private _holds(date: string): boolean {
    return !this._destroyRef.destroyed && this._loads.loadedDay === date;
  }

  /** Without an answer it may have worked all the same, and the day that is loaded next shows it. */
  private _tell(text: string, failure: unknown): void {
    const isSilent = failure === OVERTAKEN || failure === SESSION_ENDED || isUnanswered(failure);
    if (!isSilent) this._notificationService.showErrorNotification({ text });
    reportFault(failure);
  }
}
