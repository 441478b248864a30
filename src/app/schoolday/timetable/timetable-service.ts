import { Injectable, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { RequestService } from '../../core/request/request-service';
import { PersonRef, paramOf } from '../../core/session/person-ref';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { TimetableDay, TimetableRow, TimetableWeek, offeredWeeks, openingDay, rowsOfDay } from './timetable-rules';

type Whose = ReturnType<typeof paramOf>;

export interface OverlaidTimetable {
  weeks: TimetableWeek[];
  /** Nobody for the timetable that the others are laid over. */
  teacher?: TimetableTeacher;
}

export interface TimetableTeacher {
  record: EmployeeRecord;
  color?: string;
}

const COLORS = ['#9370db', '#e6765c', '#ff4747', '#329a31', '#267d75', '#364b88'];

/** One person's timetable, those of colleagues laid over it, and the day that is shown of them. */
@Injectable({ providedIn: 'root' })
export class TimetableService implements Resettable {
  private readonly _notificationService = inject(NotificationService);
  private readonly _requestService = inject(RequestService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);

  readonly loading = new Latest();
  /** Whom the pages showed when a timetable was last asked for. */
  person: PersonRef | null = null;
  /** The colleague whose timetable stands in place of the user's own. */
  shownTeacher: EmployeeRecord | null = null;
  timetables: OverlaidTimetable[] = [];
  timetableUsers: TimetableTeacher[] = [];
  colorsToFullfill = [...COLORS];
  weeks: TimetableWeek[] = [];
  currentWeek?: TimetableWeek;
  currentDay?: TimetableDay;
  periods: TimetableRow[] = [];

  constructor() {
    inject(RestoreService).register('timetableService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.leave();
  }

  leave(): void {
    this.loading.drop();
    this.person = this.shownTeacher = null;
    this._startWith([]);
  }

  /** Starts anew with the timetable of whom the pages show. */
  loadShownPerson(): Promise<void> {
    this.person = this._userService.user!.shownPerson;
    this.shownTeacher = this._teachersService.selectedTeacher = null;
    return this._replace(paramOf(this.person));
  }

  /** Starts anew with a colleague's timetable. */
  showTeacher(record: EmployeeRecord): Promise<void> {
    this.shownTeacher = this._teachersService.selectedTeacher = record;
    return this._replace({ employee_id: record.id });
  }

  /** Lays a colleague over the week. One whose timetable does not come leaves the list, and can be picked again. */
  async updateListOfTeachers(record: EmployeeRecord): Promise<void> {
    if (this.timetableUsers.some((listed) => sameId(listed.record.id, record.id))) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.SELECTED_TEACHER_EXISTS' });
      return;
    }
    const teacher = { record, color: this.colorsToFullfill.shift() };
    this.timetableUsers.push(teacher);
    const overlaid = await this.getTimetableDataFromDb({ employee_id: record.id });
    if (!this.timetableUsers.includes(teacher)) return;
    if (!overlaid) return this._unlist(teacher);
    this.timetables.push({ ...overlaid, teacher });
    if (overlaid.weeks.length) this._offer(overlaid.weeks);
    else this.updateCurrentDay(this.currentDay);
  }

  removeTeacher(teacher: TimetableTeacher): void {
    this._unlist(teacher);
    this.timetables = this.timetables.filter((overlaid) => overlaid.teacher !== teacher);
    const [first, ...others] = this.timetables;
    if (others.length) return this.updateCurrentDay(this.currentDay);
    this._offer(first?.weeks ?? []);
  }

  updateCurrentWeek(week: TimetableWeek | undefined, day = week?.days?.[0]): void {
    this.currentWeek = week;
    this.updateCurrentDay(day);
  }

  /** Weeks and days are matched across the timetables by their names. */
  updateCurrentDay(day: TimetableDay | undefined): void {
    this.currentDay = day;
    const weeks = this.timetables.map((overlaid) => overlaid.weeks.find(({ name }) => name === this.currentWeek?.name));
    this.periods = rowsOfDay(weeks.map((week) => week?.days?.find(({ name }) => name === day?.name)));
  }

  /** Null after a failure, which is told. */
  async getTimetableDataFromDb(whose: Whose): Promise<OverlaidTimetable | null> {
    const params = { date: this._requestService.getDateToRequest(), ...whose, format: 2 };
    try {
      const { weeks } = await this._requestService.getData<{ weeks?: TimetableWeek[] | null }>(
        'timetable',
        'timetable_data',
        params,
      );
      return { weeks: offeredWeeks(weeks) };
    } catch (failure) {
      reportFault(failure);
      return null;
    }
  }

  private async _replace(whose: Whose): Promise<void> {
    await this.loading.run(
      () => this.getTimetableDataFromDb(whose),
      (overlaid) => this._startWith(overlaid ? [overlaid] : []),
    );
  }

  private _startWith(timetables: OverlaidTimetable[]): void {
    this.timetables = timetables;
    this.timetableUsers = [];
    this.colorsToFullfill = [...COLORS];
    this._offer(timetables[0]?.weeks ?? []);
  }

  private _offer(weeks: TimetableWeek[]): void {
    this.weeks = weeks;
    this.updateCurrentWeek(weeks[0], openingDay(weeks[0]));
  }

  private _unlist(teacher: TimetableTeacher): void {
    this.timetableUsers = this.timetableUsers.filter((listed) => listed !== teacher);
    if (teacher.color) this.colorsToFullfill.push(teacher.color);
    // The header names somebody whose lessons are there.
    this._teachersService.selectedTeacher = this.timetableUsers.at(-1)?.record ?? this.shownTeacher;
  }
}
