import { Injectable, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { LanguageService } from '../../core/i18n/language-service';
import { UserService } from '../../core/session/user-service';
import { analyticsConstants } from '../shared/analytics-constants';

/** The reports in the order of the select, each with the key of its name. */
const fullMenu = [
  { id: analyticsConstants.HOMEWORK_OVERVIEW_ID, text: 'HOMEWORK.HOMEWORK_OVERVIEW' },
  { id: analyticsConstants.DOCUMENT_ACCESS_REPORT_ID, text: 'DOCUMENT.DOCUMENT_ACCESS_REPORT' },
  { id: analyticsConstants.CALLOUT_OVERVIEW_ID, text: 'CALLOUT.EMPLOYEE_CALLOUT_OVERVIEW' },
  { id: analyticsConstants.CLUB_ATTENDANCE_OVERVIEW_ID, text: 'CLUB.CLUB_ATTENDANCE_OVERVIEW' },
  { id: analyticsConstants.ACHIEVEMENT_OVERVIEW_ID, text: 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT_OVERVIEW' },
  { id: analyticsConstants.BEHAVIOUR_OVERVIEW_ID, text: 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR_OVERVIEW' },
  { id: analyticsConstants.ATTENDANCE_STATUTORY_OVERVIEW_ID, text: 'ATTENDANCE.ATTENDANCE_STATUTORY_OVERVIEW' },
];

/** Which report is open, and what the school allows the user. It keeps nothing: all follows from page and account. */
@Injectable({ providedIn: 'root' })
export class AnalyticsService {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _languageService = inject(LanguageService);
  private readonly _userService = inject(UserService);

  get reportId(): string | null {
    return this._report?.id ?? null;
  }

  /** A translation key. */
  get reportName(): string {
    return this._report?.text ?? 'ANALYTICS.REPORT';
  }

  /** The reports that the user may open, as far as this client knows them. */
  generateMenu(): { id: string; text: string }[] {
    return fullMenu
      .filter(({ id }) => this.isEnabled(id))
      .map(({ id, text }) => ({ id, text: this._languageService.translate(text) }));
  }

  isEnabled(reportId: string): boolean {
    return !!this._enabled(reportId);
  }

  getUserSpecificFilterSettings(reportId: string): { availableFiltersList: string[]; groupByRawOptions: string[] } {
    const options = this._enabled(reportId)?.options;
    return { availableFiltersList: options?.student_filter ?? [], groupByRawOptions: options?.group_by ?? [] };
  }

  private get _report() {
    return fullMenu.find(({ id }) => this._globals.current.name === `analytics.${id}`);
  }

  private _enabled(reportId: string) {
    return this._userService.user?.analyticsEnabled?.find(({ id }) => id === reportId);
  }
}
