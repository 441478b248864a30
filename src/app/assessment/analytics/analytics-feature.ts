/*
 * Declares the router states for the school's reports: an abstract parent with the shared page,
 * and a child for each report. The parent cannot be opened by itself; it lends its address, its
 * frame and its data, with the required role, to the children. The code of the page and the
 * reports is not fetched along with these states, because it sits behind import() calls inside
 * functions, and the report's type is imported as a type only.
 */
import { Feature } from '../../core/feature';
import { PageState, lazyState } from '../../core/routing/page-state';
import { analyticsConstants } from '../shared/analytics-constants';
import type { AnalyticsReport } from '../shared/analytics-report';

/** A report's code lives with its feature, and comes when the report is opened. */
function reportState(id: string, load: () => Promise<AnalyticsReport>): PageState {
  // The dot in the name makes the state a child of 'analytics', and its address is added to the
  // parent's: an id of 'sample' gives the state 'analytics.sample' at /analytics/sample. The
  // select in BAnalytics goes to states by this same pattern.
  return lazyState({ name: `analytics.${id}`, url: `/${id}` }, async () => {
    // Both are fetched side by side; if either fails, the state does not load.
    const [{ reportPage }, report] = await Promise.all([import('./report-page'), load()]);
    return reportPage(report);
  });
}

/** Reports on the school's data. */
export const analyticsFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'analytics',
        url: '/analytics',
        abstract: true,
        data: {
          title: 'PAGE_TITLE.ANALYTICS',
          pageClass: 'p-analytics',
          headerGradientColors: { from: '#d63b84', to: '#d63b84' },
          parentState: 'home',
          requiresRoles: ['employee'],
        },
      },
      async () => ({ component: (await import('./analytics')).Analytics }),
    ),
    reportState(
      analyticsConstants.HOMEWORK_OVERVIEW_ID,
      async () => (await import('../../homework/shared/overview/homework-overview')).homeworkOverview,
    ),
    reportState(
      analyticsConstants.CLUB_ATTENDANCE_OVERVIEW_ID,
      async () => (await import('../../activities/shared/club-attendance/club-attendance')).clubAttendanceOverview,
    ),
    reportState(
      analyticsConstants.ACHIEVEMENT_OVERVIEW_ID,
      async () => (await import('./behaviour-overview/behaviour-overviews')).achievementOverview,
    ),
    reportState(
      analyticsConstants.BEHAVIOUR_OVERVIEW_ID,
      async () => (await import('./behaviour-overview/behaviour-overviews')).behaviourOverview,
    ),
    reportState(
      analyticsConstants.ATTENDANCE_STATUTORY_OVERVIEW_ID,
      async () => (await import('../../schoolday/shared/statutory-overview/statutory-overview')).statutoryOverview,
    ),
    reportState(
      analyticsConstants.DOCUMENT_ACCESS_REPORT_ID,
      async () => (await import('../../messaging/shared/document-access/document-access-report')).documentAccessReport,
    ),
    reportState(
      analyticsConstants.CALLOUT_OVERVIEW_ID,
      async () => (await import('../../messaging/shared/callout-overview/callout-overview')).calloutOverview,
    ),
  ],
};
