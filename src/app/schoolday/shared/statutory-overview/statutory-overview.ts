import { Component, inject } from '@angular/core';
import { analyticsConstants } from '../../../assessment/shared/analytics-constants';
import { BAnalyticsOverview } from '../../../assessment/shared/overview/b-analytics-overview';
import { overviewReport } from '../../../assessment/shared/overview/overview-report';
import { AttendanceStatutoryOverviewService } from './attendance-statutory-overview-service';
import { BAnalyticsTable } from './b-analytics-table';

@Component({
  selector: 'statutory-overview-content',
  imports: [BAnalyticsOverview, BAnalyticsTable],
  template: `
    @let rows = overview.analytics;
    <b-analytics-overview
      [analyticsData]="rows"
      [analyticsFilters]="overview.appliedFilterData"
      [analyticsIsEmpty]="!rows?.length"
    >
      @if (rows && rows.length) {
        <b-analytics-table [tableData]="rows" />
      }
    </b-analytics-overview>
  `,
})
export class StatutoryOverviewContent {
  protected readonly overview = inject(AttendanceStatutoryOverviewService);
}

export const statutoryOverview = overviewReport({
  id: analyticsConstants.ATTENDANCE_STATUTORY_OVERVIEW_ID,
  service: AttendanceStatutoryOverviewService,
  content: StatutoryOverviewContent,
});
