import { PageState } from '../core/routing/page-state';
import { emptyState } from '../screens/shared/empty-page/empty-state';

const headerGradientColors = { from: '#4889ec', to: '#4ba8e7' };

/** The same subjects in the pages that staff see of one learner. */
export const learnerActivitiesStates: PageState[] = [
  emptyState(
    {
      name: 'student.calendar',
      url: '/calendar',
      data: { title: 'CALENDAR.CALENDAR', pageClass: 'p-student p-calendar', parentState: 'student' },
    },
    'calendar',
  ),
  emptyState(
    {
      name: 'student.catering',
      url: '/catering',
      abstract: true,
      data: {
        title: 'CATERING.CATERING',
        pageClass: 'p-student p-catering',
        headerGradientColors,
        parentState: 'student',
      },
    },
    'catering',
  ),
  { name: 'student.catering.info', url: '/info' },
  emptyState({ name: 'student.clubs', url: '/clubs', abstract: true }, 'clubs'),
  {
    name: 'student.clubs.list',
    url: '/list?page',
    data: { title: 'CLUB.CLUBS', pageClass: 'p-clubs', headerGradientColors, parentState: 'student' },
  },
];
