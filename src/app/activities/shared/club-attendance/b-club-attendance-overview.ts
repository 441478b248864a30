import { Component, inject } from '@angular/core';
import { FoundNumber } from '../../../ui/layout/found-number';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ClubAttendanceOverviewService } from './club-attendance-overview-service';
import { TClubAttendanceOverview } from './t-club-attendance-overview';

/** The club attendance report, and what to do while nobody is picked. */
@Component({
  selector: 'b-club-attendance-overview',
  imports: [FoundNumber, TClubAttendanceOverview, UiEmpty],
  template: `
    @let shown = overview.report.shown;
    <found-number [count]="shown?.value?.learners?.length ?? 0" [of]="shown?.question ?? ''" />
    @if (!overview.hasLearners) {
      <ui-empty [icon]="shown ? '' : 'analytics'" text="CLUB.SELECT_STUDENTS_UPDATE" />
    }
    @if (shown?.value; as report) {
      <t-club-attendance-overview [analyticsData]="report" />
    }
  `,
})
export class BClubAttendanceOverview {
  protected readonly overview = inject(ClubAttendanceOverviewService);
}
