import { Component, inject } from '@angular/core';
import { ReportLearners } from '../../../assessment/shared/report-learners';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BFromToDates } from '../../../ui/dates/b-from-to-dates/b-from-to-dates';
import { Busy } from '../../../ui/forms/busy';
import { ClubAttendanceOverviewService } from './club-attendance-overview-service';

/** Whose club attendance is counted, and over which days. */
@Component({
  selector: 'b-club-attendance-overview-filters',
  imports: [BFromToDates, Busy, I18nPipe, ReportLearners],
  template: `
    <report-learners />
    <b-from-to-dates
      [fromDate]="overview.fromDate"
      [toDate]="overview.toDate"
      (onChange)="overview.changeDates($event)"
    />
    <div class="action-bar">
      <button
        type="button"
        class="button _main"
        [busy]="overview.report"
        [disabled]="!overview.hasLearners"
        (click)="overview.updateReport()"
      >
        {{ 'ACTION_WORD.UPDATE' | i18n }}
      </button>
    </div>
  `,
  styles: ':host { display: grid; grid-template-columns: minmax(0, 1fr); gap: var(--s4); }',
})
export class BClubAttendanceOverviewFilters {
  protected readonly overview = inject(ClubAttendanceOverviewService);
}
