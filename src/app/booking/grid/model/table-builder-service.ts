import { Injectable, inject } from '@angular/core';
import { HelpersService } from '../../../core/utilities/helpers-service';
import { EmployeeRecord } from '../../../people/services/teachers-service';
import { UserService } from '../../../core/session/user-service';
import { BookingPeriod, Reservation, Resource } from '../../services/booking-records';
import { ResourceReservationService } from '../../services/resource-reservation-service';
import { STBL_MODE_KEYS, SelectionMode } from '../config/static-table-cfg';
import { getOverlaps, layOutDay } from './day-layout';
import { placeReservation } from './place-reservation';
import { PlacedReservation, ResourceRow, TableConfig, TableModel } from './table-data';
import { tableModelOf } from './table-model';

/** A model serves every day, so it is made for one on which no clocks change. */
const PLAIN_DAY = '2001-01-10';

interface Day {
  periods: BookingPeriod[];
  apiDate: string;
  /** False in the compact view. */
  headerWithGaps: boolean;
}

/** Two that want one place hide each other, so both say so. Lessons may share a room. */
function withClashes(reservations: PlacedReservation[]): PlacedReservation[] {
  for (const one of reservations) {
    const here = getOverlaps(reservations, one);
    one.isClash = here.length > 1 && here.some(({ timetable_entry_id }) => !timetable_entry_id);
  }
  return reservations;
}

/** Turns a day's hours, periods, resources and bookings into what the grid draws. */
@Injectable({ providedIn: 'root' })
export class TableBuilderService {
  private readonly _helpersService = inject(HelpersService);
  private readonly _userService = inject(UserService);
  private readonly _resourceReservationService = inject(ResourceReservationService);
  private readonly _models = new Map<string, TableModel>();

  /** Days with the same hours and periods get the very same model, so that their cells are not drawn again. */
  buildTableModel(config: TableConfig, mode: SelectionMode, day: Day): TableModel | undefined {
    const withGaps = day.headerWithGaps || mode !== STBL_MODE_KEYS.PERIOD;
    try {
      const periods = day.periods.map(({ name, start_time, end_time }) => [name, start_time, end_time]);
      const key = JSON.stringify([mode, withGaps, config, periods]);
      if (!this._models.has(key)) {
        this._models.set(key, tableModelOf(layOutDay(config, day.periods, PLAIN_DAY, withGaps), mode));
      }
      return this._models.get(key);
    } catch (error) {
      console.error('Error building table model:', error);
      return undefined;
    }
  }

  buildReservationsForResources(
    resources: Resource[],
    reservations: Reservation[],
    config: TableConfig,
    { periods, apiDate, headerWithGaps }: Day,
    staff: EmployeeRecord[],
  ): ResourceRow[] {
    const layout = layOutDay(config, periods, apiDate, headerWithGaps);
    const canEdit = this._resourceReservationService.canManageResources();
    const userId = Number(this._userService.user?.id);
    const names = new Map(staff.map(({ id, fullName }) => [Number(id), fullName]));
    const height = config.timeSlotHeight;

    const byResource = new Map(resources.map(({ id }) => [Number(id), [] as Reservation[]]));
    for (const reservation of reservations) byResource.get(Number(reservation.resource_id))?.push(reservation);

    const placed = (reservation: Reservation): PlacedReservation | [] => {
      const place = placeReservation(reservation, layout, apiDate);
      if (!place) return [];
      const { id, employee_id, timetable_entry_id, _optimistic } = reservation;
      const userName = (employee_id && names.get(Number(employee_id))) || '';
      const isOwner = !!employee_id && Number(employee_id) === userId;
      return {
        ...reservation,
        ...place,
        uiid: this._helpersService.getUiidFromObjectValues({ ...reservation, userName }),
        height,
        userName,
        isOwner,
        // The server does not know the id of a booking that it has not confirmed.
        canDelete: !!id && !_optimistic && (canEdit || isOwner),
        canMove: !!timetable_entry_id,
        isClash: false,
      };
    };

    return resources.map((resource) => ({
      ...resource,
      canEdit,
      reservations: withClashes(byResource.get(Number(resource.id))!.flatMap(placed)),
    }));
  }

  invalidateCache(): void {
    this._models.clear();
  }
}
