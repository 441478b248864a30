/*
 * Builds the achievement and the behaviour report from one content component and one service. The
 * two differ in their id, by which the service knows what to fetch, and in the list of types they
 * load. The component passes the chart data to the shared overview frame and draws the chart only
 * when its first dataset has points.
 */
import { Component, inject } from '@angular/core';
import { DetentionsService } from '../../../behaviour/services/detentions-service';
import { analyticsConstants } from '../../shared/analytics-constants';
import { AnalyticsReport } from '../../shared/analytics-report';
import { BAnalyticsOverview } from '../../shared/overview/b-analytics-overview';
import { overviewReport } from '../../shared/overview/overview-report';
import { AchievementOverviewService } from './achievement-overview-service';
import { BAnalyticsChart } from './b-analytics-chart';

@Component({
  selector: 'behaviour-overview-content',
  imports: [BAnalyticsChart, BAnalyticsOverview],
  template: `
    @let chart = overview.chartData;
    @let isEmpty = !chart?.data?.datasets?.at(0)?.data?.length;
    <b-analytics-overview
      [analyticsData]="chart"
      [analyticsFilters]="overview.appliedFilterData"
      [analyticsIsEmpty]="isEmpty"
    >
      @if (chart && !isEmpty) {
        @defer (on immediate) {
          <b-analytics-chart [chartData]="chart" />
        }
      }
    </b-analytics-overview>
  `,
})
export class BehaviourOverviewContent {
  protected readonly overview = inject(AchievementOverviewService);
}

function pointsOverview(id: string, types: 'behaviourTypes' | 'achievementTypes'): AnalyticsReport {
  return overviewReport({
    id,
    service: AchievementOverviewService,
    content: BehaviourOverviewContent,
    loadTypes: async (get) => {
      const detentionsService = get(DetentionsService);
      // An empty list is taken as not loaded yet. The list is read from the service again after
      // the wait, so one that loadLookups has replaced is found as well.
      if (!detentionsService[types].length) await detentionsService.loadLookups();
      return detentionsService[types];
    },
  });
}

export const achievementOverview = pointsOverview(analyticsConstants.ACHIEVEMENT_OVERVIEW_ID, 'achievementTypes');
export const behaviourOverview = pointsOverview(analyticsConstants.BEHAVIOUR_OVERVIEW_ID, 'behaviourTypes');
