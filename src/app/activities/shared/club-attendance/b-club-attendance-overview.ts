import { Component, inject } from '@angular/core';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ClubAttendanceOverviewService } from './club-attendance-overview-service';
import { TClubAttendanceOverview } from './t-club-attendance-overview';

/** The club attendance report, and what to do while nobody is picked. */
@Component({
  selector: 'b-club-attendance-overview',
  imports: [TClubAttendanceOverview, UiEmpty],
  template: `
    @if (!overview.hasLearners) {
      <ui-empty [icon]="overview.report.shown ? '' : 'analytics'" text="CLUB.SELECT_STUDENTS_UPDATE" />
    }
    @if (overview.report.shown?.value; as report) {
      <t-club-attendance-overview [analyticsData]="report" />
    }
  `,
})
export class BClubAttendanceOverview {
  protected readonly overview = inject(ClubAttendanceOverviewService);
}
