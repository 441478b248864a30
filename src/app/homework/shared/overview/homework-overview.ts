import { Component, inject } from '@angular/core';
import { AnalyticsReport } from '../../../assessment/shared/analytics-report';
import { reportFault } from '../../../core/faults/faults';
import { pageLoad } from '../../../screens/services/page-loads';
import { BFromToDates, FromToDates } from '../../../ui/dates/b-from-to-dates/b-from-to-dates';
import { BHomeworkAnalytics } from './b-homework-analytics';
import { HomeworkOverviewService } from './homework-overview-service';

@Component({
  selector: 'homework-period',
  imports: [BFromToDates],
  template: '<b-from-to-dates [fromDate]="overview.fromDate" [toDate]="overview.toDate" (onChange)="change($event)" />',
})
export class HomeworkPeriod {
  protected readonly overview = inject(HomeworkOverviewService);

  protected change(dates: FromToDates): void {
    this.overview.changeDates(dates).catch(reportFault);
  }
}

export const homeworkOverview: AnalyticsReport = {
  loads: [pageLoad('prepService', ({ get }) => get(HomeworkOverviewService).open())],
  filters: HomeworkPeriod,
  content: BHomeworkAnalytics,
  service: HomeworkOverviewService,
  export: () => {
    const overview = inject(HomeworkOverviewService);
    return {
      text: 'ANALYTICS.EXPORT_DATA',
      isReady: () => overview.canExport,
      fetch: () => overview.getHomeworkExport(),
    };
  },
};
