/*
 * Fetches the behaviour or achievement figures and turns them into chart data. The open report's
 * id and the answer come from the base class: _request picks the server method by that id,
 * _resultOf picks the part of the reply that counts, and chartData converts the answer on first
 * reading.
 */
import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../../core/request/request-service';
import { analyticsConstants } from '../../shared/analytics-constants';
import { OverviewReply, OverviewService } from '../../shared/overview/overview-service';
import { AnalyticsQueryParams } from '../../shared/overview/query-params';
import { AnalyticsChartData, GroupCount, LineGraph, chartDataOf } from './chart-data';

interface BehaviourOverviewResult extends OverviewReply {
  grouped?: GroupCount[] | null;
  line_graph?: LineGraph | null;
}

/** The behaviour overview or the achievement overview, whichever is open. */
@Injectable({ providedIn: 'root' })
export class AchievementOverviewService extends OverviewService<BehaviourOverviewResult, GroupCount[] | LineGraph> {
  private readonly _requestService = inject(RequestService);
  private readonly _charts = new WeakMap<object, AnalyticsChartData>();

  /** The same record for as long as the answer stands. */
  get chartData(): AnalyticsChartData | null {
    const { analytics } = this;
    if (!analytics) return null;
    // Keyed by the answer object: a new answer gets a new record, and the old one can be freed
    // with its answer. A fresh record at each reading would clear the details chosen in the chart,
    // which are reset whenever its input changes.
    if (!this._charts.has(analytics)) this._charts.set(analytics, chartDataOf(analytics, this._titles));
    return this._charts.get(analytics)!;
  }

  /** The chart's code comes beside the answer, so that the next Update can fetch it if it fails: `@defer` tries once. */
  protected async _request(params: AnalyticsQueryParams): Promise<BehaviourOverviewResult> {
    const method = this._isBehaviour ? 'behaviour_incident_overview' : 'behaviour_achievement_overview';
    const [reply] = await Promise.all([
      this._requestService.getData<BehaviourOverviewResult>('behaviour', method, { ...params }),
      import('./b-analytics-chart'),
    ]);
    return reply;
  }

  protected _resultOf({ line_graph, grouped }: BehaviourOverviewResult) {
    // The line graph goes first when the reply has both; an empty list of groups still counts as a
    // result.
    return line_graph ?? grouped;
  }

  private get _isBehaviour(): boolean {
    return this._reportId === analyticsConstants.BEHAVIOUR_OVERVIEW_ID;
  }

  private get _titles() {
    // Only an explicit false counts records; without the parameter, or before any query, points
    // are meant.
    const [unit, unitTitle] =
      this.lastUsedQueryParams?.points === false
        ? ['ANALYTICS.RECORDS', 'ANALYTICS.UNIT_RECORDS']
        : ['ANALYTICS.POINTS', 'ANALYTICS.UNIT_POINTS'];
    const subject = this._isBehaviour ? 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR' : 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT';
    const axisTitle = [subject, unitTitle].map((key) => this._languageService.translate(key)).join(', ');
    return { axisTitle, unit };
  }
}
