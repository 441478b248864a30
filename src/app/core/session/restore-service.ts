import { Injectable } from '@angular/core';

export interface Resettable {
  initValues(force?: boolean): void;
}

/** The order in which services forget the last user; a service that is not named here follows in the order it came. */
const RESET_ORDER = [
  'AssessmentService',
  'authService',
  'attendanceService',
  'behaviourDataService',
  'calendarService',
  'clubsService',
  'documentAccessReportService',
  'documentsService',
  'loginService',
  'examsService',
  'externalLinksService',
  'groupsService',
  'homeworkOverviewService',
  'homeworkDataService',
  'marksheetService',
  'menuService',
  'noticeboardService',
  'profilesService',
  'personalDataService',
  'registersService',
  'ResourceBookingService',
  'requestService',
  'statusService',
  'studentsService',
  'admissionsService',
  'teachersService',
  'timetableService',
  'userService',
  'prTeacherService',
  'iCalendarsService',
  'seatingPlanService',
  'navigationService',
];

/** Lets every service that keeps something of a person start afresh for the next one. */
@Injectable({ providedIn: 'root' })
export class RestoreService {
  private readonly _services = new Map<string, Resettable>();

  /** Called by each such service when it is made. */
  register(name: string, service: Resettable): void {
    this._services.set(name, service);
  }

  restore(skipLogin = false): void {
    const rank = (name: string) => (RESET_ORDER.includes(name) ? RESET_ORDER.indexOf(name) : RESET_ORDER.length);
    const ordered = [...this._services].sort(([a], [b]) => rank(a) - rank(b));
    for (const [name, service] of ordered) {
      if (!(skipLogin && name === 'loginService')) service.initValues(true);
    }
  }
}
