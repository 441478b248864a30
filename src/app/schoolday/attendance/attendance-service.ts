/*
 * Fetches the attendance of one learner, keeps the summary and derives the tabs from it. A request
 * goes through `loading` to `_ask`, and `handleAttendance` shapes the reply into `attendance`,
 * which `generateMenu` reads; so the menu is empty until there are figures. One instance serves
 * the whole app, and a forced `initValues` resets its load.
 */
import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { PermissionService } from '../../core/session/permission-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { NavigationService, TabItem } from '../../screens/services/navigation-service';
import { LearnerLoad } from '../parts/learner-load';
import { AttendanceReply, AttendanceSummary, handleAttendance } from './attendance-summary';

/** Each tab by its `page`, with the part of the answer that it shows. */
const TABS = [
  { page: 'lesson-academic-year', name: 'ATTENDANCE.LESSON_ACADEMIC_YEAR', limit: 'lesson' },
  { page: 'statutory-month', name: 'ATTENDANCE.STATUTORY_MONTH', limit: 'statutory' },
  { page: 'statutory-academic-year', name: 'ATTENDANCE.STATUTORY_ACADEMIC_YEAR', limit: 'statutory' },
  { page: 'attendance-today', name: 'ATTENDANCE.ATTENDANCE_TODAY', limit: 'today' },
] as const;

type Limit = (typeof TABS)[number]['limit'];

/** One learner's attendance. */
@Injectable({ providedIn: 'root' })
export class AttendanceService implements Resettable {
  private readonly _navigationService = inject(NavigationService);
  private readonly _permissionService = inject(PermissionService);
  private readonly _requestService = inject(RequestService);

  readonly loading = new LearnerLoad(() => (this.attendance = null));
  attendance: AttendanceSummary | null = null;

  constructor() {
    inject(RestoreService).register('attendanceService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.loading.reset();
  }

  /** Once a tab has been clicked, only the part for `page` is asked for. */
  async getAttendanceDataFromDB(learnerId: string, page?: string): Promise<void> {
    // Without a click, or with a page that no tab has, the limit is undefined and the whole answer
    // is asked for; a click on `statutory-month` asks for `statutory`.
    const limit = this._navigationService.clickedTab ? TABS.find((tab) => tab.page === page)?.limit : undefined;
    await this.loading.run(
      learnerId,
      () => this._ask(learnerId, limit),
      (reply) => (this.attendance = handleAttendance(reply)),
    );
  }

  generateMenu(): TabItem[] {
    const tabs = TABS.filter(({ limit }) => this.attendance?.[`show_${limit}`]);
    // `attendance-today` is last in `TABS`, so with `show_today` set it is last here too, and
    // `pop` takes that very tab to the front. A tab added below it in `TABS` could be moved in its
    // place.
    if (this.attendance?.show_today && this._permissionService.hasCapability('attendance.today'))
      tabs.unshift(tabs.pop()!);
    return tabs.map(({ name, page }) => ({ name, params: { page } }));
  }

  /** The tab may be one that only the learner before had; the first of this one's is shown then. */
  private async _ask(learner_id: string, limit?: Limit): Promise<AttendanceReply> {
    const params = { learner_id, format: 3, ...(limit && { limit }) };
    const reply = await this._requestService.getData<AttendanceReply>('attendance', 'attendance', params);
    // Only an outright false leads to the second request, not a missing flag, and that one has no
    // limit, so it can't repeat.
    return limit && reply[`show_${limit}`] === false ? this._ask(learner_id) : reply;
  }
}
