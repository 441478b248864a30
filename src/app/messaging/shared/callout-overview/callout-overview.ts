/*
 * Joins the callout figures to the analytics reports: the page load asks for the first figures,
 * the date filter asks again, and the content draws the answer. They pass nothing to one another,
 * as each works with the same CalloutOverviewService.
 */
import { Component, inject } from '@angular/core';
import { AnalyticsReport } from '../../../assessment/shared/analytics-report';
import { reportFault } from '../../../core/faults/faults';
import { pageLoad } from '../../../screens/services/page-loads';
import { BFromToDates, FromToDates } from '../../../ui/dates/b-from-to-dates/b-from-to-dates';
import { BCalloutOverview } from './b-callout-overview';
import { CalloutOverviewService } from './callout-overview-service';

@Component({
  selector: 'callout-dates',
  imports: [BFromToDates],
  template: '<b-from-to-dates [fromDate]="overview.fromDate" [toDate]="overview.toDate" (onChange)="change($event)" />',
})
export class CalloutDates {
  protected readonly overview = inject(CalloutOverviewService);

  protected change(dates: FromToDates): void {
    // Nobody waits for this promise, so a failed request has to be handed to reportFault here or
    // it would go unhandled.
    this.overview.changeDates(dates).catch(reportFault);
  }
}

export const calloutOverview: AnalyticsReport = {
  loads: [pageLoad('prepService', ({ get }) => get(CalloutOverviewService).open())],
  filters: CalloutDates,
  content: BCalloutOverview,
  service: CalloutOverviewService,
};
