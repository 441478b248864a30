import { analyticsConstants } from '../../core/constants';
import { Feature } from '../../core/feature';
import { PageState } from '../../core/routing/page-state';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

const reports = [
  analyticsConstants.HOMEWORK_OVERVIEW_ID,
  analyticsConstants.DOCUMENT_ACCESS_REPORT_ID,
  analyticsConstants.CALLOUT_OVERVIEW_ID,
  analyticsConstants.CLUB_ATTENDANCE_OVERVIEW_ID,
  analyticsConstants.ACHIEVEMENT_OVERVIEW_ID,
  analyticsConstants.BEHAVIOUR_OVERVIEW_ID,
  analyticsConstants.ATTENDANCE_STATUTORY_OVERVIEW_ID,
];

/** Reports on the school's data. */
export const analyticsFeature: Feature = {
  states: [
    emptyState(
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
      'analytics',
    ),
    ...reports.map((id): PageState => ({ name: `analytics.${id}`, url: `/${id}` })),
  ],
};
