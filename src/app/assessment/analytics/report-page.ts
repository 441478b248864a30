/*
 * Turns a report into the views and data of its state, and tidies up on exit. The 'report' token
 * reaches the header and the content through their input of that name.
 */
import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { onArrival } from '../on-arrival';
import { AnalyticsReport } from '../shared/analytics-report';
import { ReportPicks } from '../shared/report-picks';
import { AnalyticsHeader } from './analytics-header';
import { ReportContent } from './report-content';

/** The state that shows a report in the page's three outlets. */
export function reportPage(report: AnalyticsReport): PagePart {
  const { loads, filters, service } = report;
  return {
    resolve: [...loads, { token: 'report', resolveFn: () => report }],
    views: {
      header: { component: AnalyticsHeader },
      filters: { component: filters },
      content: { component: ReportContent },
    },
    onExit: (transition: Transition) => {
      transition.injector().get<ReportPicks>(ReportPicks).leave(transition);
      // The same state may be entered again, for instance with other parameters; the values are
      // then kept. Only a move to another state resets them.
      if (transition.to().name === transition.from().name) return;
      const held = transition.injector().get<{ resetValues(): void }>(service);
      onArrival(transition, 'leave', () => held.resetValues());
    },
  };
}
