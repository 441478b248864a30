import { Injectable, inject } from '@angular/core';
import { Latest } from '../../core/flow/latest';
import { RequestService } from '../../core/request/request-service';
import { PermissionService } from '../../core/session/permission-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { NavigationService, TabItem } from '../../screens/services/navigation-service';
import { AttendanceReply, AttendanceSummary, handleAttendance } from './attendance-summary';

/** Each tab by its `page`, with the part of the answer that it shows. */
const TABS = [
  { page: 'lesson-academic-year', name: 'ATTENDANCE.LESSON_ACADEMIC_YEAR', limit: 'lesson' },
  { page: 'statutory-month', name: 'ATTENDANCE.STATUTORY_MONTH', limit: 'statutory' },
  { page: 'statutory-academic-year', name: 'ATTENDANCE.STATUTORY_ACADEMIC_YEAR', limit: 'statutory' },
  { page: 'attendance-today', name: 'ATTENDANCE.ATTENDANCE_TODAY', limit: 'today' },
] as const;

/** One learner's attendance. */
@Injectable({ providedIn: 'root' })
export class AttendanceService implements Resettable {
  private readonly _navigationService = inject(NavigationService);
  private readonly _permissionService = inject(PermissionService);
  private readonly _requestService = inject(RequestService);
  private readonly _loading = new Latest();

  /** Who was asked about last. */
  learnerId: string | null = null;
  /** The last answer stays while the next one loads, but not when that fails. */
  attendance: AttendanceSummary | null = null;

  constructor() {
    inject(RestoreService).register('attendanceService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this._loading.drop();
    this.learnerId = this.attendance = null;
  }

  /** Once a tab has been clicked, only the part for `page` is asked for. */
  async getAttendanceDataFromDB(learnerId: string, page?: string): Promise<void> {
    const limit = this._navigationService.clickedTab && TABS.find((tab) => tab.page === page)?.limit;
    const params = { learner_id: learnerId, format: 3, ...(limit && { limit }) };
    this.learnerId = learnerId;
    try {
      await this._loading.run(
        () => this._requestService.getData<AttendanceReply>('attendance', 'attendance', params),
        (reply) => (this.attendance = handleAttendance(reply)),
      );
    } catch (failure) {
      this.attendance = null;
      throw failure;
    }
  }

  generateMenu(): TabItem[] {
    const tabs = TABS.filter(({ limit }) => this.attendance?.[`show_${limit}`]);
    if (this.attendance?.show_today && this._permissionService.hasCapability('attendance.today'))
      tabs.unshift(tabs.pop()!);
    return tabs.map(({ name, page }) => ({ name, params: { page } }));
  }
}
