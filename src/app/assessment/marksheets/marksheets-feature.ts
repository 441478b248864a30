import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** Marksheets and their comment banks. */
export const marksheetsFeature: Feature = {
  states: [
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
      header: { wayBack: ({ marksheetId }) => ({ state: 'marksheets.learners', params: { marksheetId } }) },
    },
  ],
};
