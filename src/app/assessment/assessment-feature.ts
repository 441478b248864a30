import { analyticsConstants } from '../core/constants';
import { Feature } from '../core/feature';
import { PageState } from '../core/routing/page-state';
import { emptyState } from '../screens/shared/empty-page/empty-state';

const reports = [
  analyticsConstants.HOMEWORK_OVERVIEW_ID,
  analyticsConstants.DOCUMENT_ACCESS_REPORT_ID,
  analyticsConstants.CALLOUT_OVERVIEW_ID,
  analyticsConstants.CLUB_ATTENDANCE_OVERVIEW_ID,
  analyticsConstants.ACHIEVEMENT_OVERVIEW_ID,
  analyticsConstants.BEHAVIOUR_OVERVIEW_ID,
  analyticsConstants.ATTENDANCE_STATUTORY_OVERVIEW_ID,
];

/** Assessment grids, marksheets and reports. */
export const assessmentFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'assessment',
        url: '/assessment',
        abstract: true,
        data: {
          title: 'PAGE_TITLE.MY_ASSESSMENT',
          pageClass: 'p-assessment',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'assessment',
    ),
    { name: 'assessment.list', url: '/list?year&tab' },
    emptyState(
      {
        name: 'student.assessment',
        url: '/assessment',
        abstract: true,
        data: {
          title: 'PAGE_TITLE.MY_ASSESSMENT',
          pageClass: 'p-student p-assessment',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'student',
        },
      },
      'assessment',
    ),
    {
      name: 'student.assessment.list',
      url: '/list?year&tab',
      params: { year: { dynamic: true }, tab: { dynamic: true } },
    },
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
    emptyState(
      {
        name: 'marksheets',
        url: '/marksheets',
        abstract: true,
        data: {
          title: 'MARKSHEET.MARKSHEETS',
          pageClass: 'p-marksheets',
          headerGradientColors: { from: '#67cd99', to: '#67cd99' },
          parentState: 'marksheets.selections',
          requiresRoles: ['employee'],
        },
      },
      'marksheets',
    ),
    { name: 'marksheets.selections', url: '/selections', data: { parentState: 'home' } },
    { name: 'marksheets.comment-banks', url: '/comment-banks' },
    { name: 'marksheets.search', url: '/search' },
    { name: 'marksheets.learners', url: '/selections/{marksheetId}' },
    { name: 'marksheets.selection-learners', url: '/selections/{marksheetId}/learners' },
    {
      name: 'marksheets.rating',
      url: '/selections/{marksheetId}/learner/{learnerId}',
      data: { parentState: 'marksheets.learners' },
    },
  ],
};
