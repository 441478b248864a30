import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

type Pages = typeof import('./marksheets-pages');

const page = (name: keyof Pages) => () => import('./marksheets-pages').then((file) => file[name]);

/** Marksheets and their comment banks. */
export const marksheetsFeature: Feature = {
  states: [
    lazyState(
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
      page('marksheetsPage'),
    ),
    lazyState(
      { name: 'marksheets.selections', url: '/selections', data: { parentState: 'home' } },
      page('selectionsPage'),
    ),
    lazyState(
      {
        name: 'marksheets.comment-banks',
        url: '/comment-banks',
        data: { requiresCapability: 'marksheets.commentbank.manager' },
      },
      () => import('./comment-banks/comment-banks-page').then((file) => file.commentBanksPage),
    ),
    lazyState(
      { name: 'marksheets.search', url: '/search', data: { requiresCapability: 'marksheets.change_teacher' } },
      page('searchPage'),
    ),
    lazyState({ name: 'marksheets.learners', url: '/selections/{marksheetId}' }, page('learnersPage')),
    lazyState({ name: 'marksheets.selection-learners', url: '/selections/{marksheetId}/learners' }, page('gridPage')),
    lazyState(
      {
        name: 'marksheets.rating',
        url: '/selections/{marksheetId}/learner/{learnerId}',
        data: { parentState: 'marksheets.learners' },
        header: { wayBack: ({ marksheetId }) => ({ state: 'marksheets.learners', params: { marksheetId } }) },
      },
      page('ratingPage'),
    ),
  ],
};
