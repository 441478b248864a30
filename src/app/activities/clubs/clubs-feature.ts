import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

const headerGradientColors = { from: '#4889ec', to: '#4ba8e7' };

/** Clubs, their sessions and registers. */
export const clubsFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'clubs',
        url: '/clubs',
        abstract: true,
        data: {
          title: 'CLUB.CLUBS',
          pageClass: 'p-clubs',
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
          parentState: 'clubs.employee',
          requiresRoles: ['employee'],
        },
      },
      'clubs',
    ),
    { name: 'clubs.list', url: '/list?page', data: { parentState: 'home', requiresRoles: ['learner', 'parent'] } },
    { name: 'clubs.employee', url: '/employee?page', data: { parentState: 'home' } },
    { name: 'clubs.create', url: '/create', data: { title: 'PAGE_TITLE.BOOKABLE_LEARNERS' } },
    { name: 'clubs.update', url: '/update/:id', data: { title: 'PAGE_TITLE.BOOKABLE_LEARNERS' } },
    { name: 'clubs.register', url: '/club/:clubId/register/:sessionId' },
    emptyState({ name: 'student.clubs', url: '/clubs', abstract: true }, 'clubs'),
    {
      name: 'student.clubs.list',
      url: '/list?page',
      data: { title: 'CLUB.CLUBS', pageClass: 'p-clubs', headerGradientColors, parentState: 'student' },
    },
  ],
};
