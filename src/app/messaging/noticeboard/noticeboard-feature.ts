/*
 * Declares the noticeboard's routes: an abstract parent that carries the common page data, and
 * three children. Page code is imported when a state asks for it, with the managers' pages in a
 * module of their own.
 */
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { noticeboardConstants } from './noticeboard-constants';

/**
 * The part before the dot must equal the parent's name, which makes these its children: '/list'
 * becomes '/noticeboard/list'.
 */
const { NOTICEBOARD, MANAGE_SNIPPETS, DOCUMENTS } = noticeboardConstants.states;
const pages = () => import('./noticeboard-pages');
const managePages = () => import('./manage/manage-pages');

/** The school's notices and documents. */
export const noticeboardFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'noticeboard',
        url: '/noticeboard',
        abstract: true,
        data: {
          title: 'NOTICEBOARD.NOTICEBOARD',
          pageClass: 'p-noticeboard',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      async () => (await pages()).noticeboardPage,
    ),
    lazyState({ name: NOTICEBOARD, url: '/list', data: { nextDay: true } }, async () => (await pages()).listPage),
    lazyState({ name: MANAGE_SNIPPETS, url: '/manage-snippets' }, async () => (await managePages()).snippetsPage),
    lazyState({ name: DOCUMENTS, url: '/documents' }, async () => (await managePages()).documentsPage),
  ],
};
