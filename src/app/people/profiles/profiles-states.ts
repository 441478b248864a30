import { PageState, lazyState } from '../../core/routing/page-state';

const loadPages = () => import('./profiles-pages');

/** The comments that staff write on learners, session by session. */
export const profilesStates: PageState[] = [
  lazyState(
    {
      name: 'profiles',
      url: '/profiles',
      abstract: true,
      data: {
        title: 'PAGE_TITLE.PROFILES',
        pageClass: 'p-profiles',
        headerGradientColors: { from: '#fa4e7f', to: '#edc751' },
        parentState: 'profiles.sessions',
        requiresRoles: ['employee'],
      },
    },
    async () => (await loadPages()).profilesPage,
  ),
  lazyState(
    { name: 'profiles.sessions', url: '/sessions', data: { parentState: 'home' } },
    async () => (await loadPages()).sessionsPage,
  ),
  lazyState({ name: 'profiles.search', url: '/search' }, async () => (await loadPages()).searchPage),
  lazyState(
    { name: 'profiles.groups', url: '/sessions/{sessionId}', data: { parentState: 'profiles.sessions' } },
    async () => (await loadPages()).groupsPage,
  ),
  lazyState(
    {
      name: 'profiles.learners',
      url: '/sessions/{sessionId}/group/{groupId}',
      data: { parentState: 'profiles.groups' },
    },
    async () => (await loadPages()).learnersPage,
  ),
  lazyState(
    {
      name: 'profiles.comment',
      url: '/sessions/{sessionId}/group/{groupId}/comment/{learnerId}',
      data: { parentState: 'profiles.learners' },
    },
    async () => (await loadPages()).commentPage,
  ),
];
