import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { PeopleAdditions } from '../../people/shared/people-additions';

const pages = () => import('./clubs-pages');
const editorPages = () => import('./editor/editor-pages');

const data = { title: 'CLUB.CLUBS', pageClass: 'p-clubs', headerGradientColors: { from: '#4889ec', to: '#4ba8e7' } };
const editor = { title: 'PAGE_TITLE.BOOKABLE_LEARNERS' };

/** Clubs, their sessions and registers. */
export const clubsFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'clubs',
        url: '/clubs',
        abstract: true,
        data: { ...data, parentState: 'clubs.employee', requiresRoles: ['employee'] },
      },
      async () => (await pages()).clubsPage,
    ),
    lazyState(
      {
        name: 'clubs.list',
        url: '/list?page',
        data: { parentState: 'home', requiresRoles: ['learner', 'parent'], isAboutLearner: true, nextDay: true },
      },
      async () => (await pages()).listPage,
    ),
    lazyState(
      { name: 'clubs.employee', url: '/employee?page', data: { parentState: 'home', nextDay: true } },
      async () => (await pages()).staffListPage,
    ),
    lazyState(
      { name: 'clubs.create', url: '/create', data: { ...editor, requiresCapability: 'club.create' } },
      async () => (await editorPages()).createPage,
    ),
    lazyState({ name: 'clubs.update', url: '/update/:id', data: editor }, async () => (await editorPages()).updatePage),
    lazyState(
      { name: 'clubs.register', url: '/club/:clubId/register/:sessionId' },
      async () => (await import('./register/register-page')).registerPage,
    ),
    lazyState({ name: 'student.clubs', url: '/clubs', abstract: true }, async () => (await pages()).learnerClubsPage),
    lazyState(
      { name: 'student.clubs.list', url: '/list?page', data: { ...data, parentState: 'student', nextDay: true } },
      async () => (await pages()).listPage,
    ),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => (await import('./editor/club-additions')).clubAdditions),
};
