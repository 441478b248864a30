import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** The week of a learner or a teacher. */
export const timetableFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'timetable',
        url: '/timetable',
        abstract: true,
        data: {
          title: 'TIMETABLE.MY_TIMETABLE',
          pageClass: 'p-timetable',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'timetable',
    ),
    { name: 'timetable.list', url: '/list' },
    emptyState(
      {
        name: 'student.timetable',
        url: '/timetable',
        abstract: true,
        data: { title: 'TIMETABLE.TIMETABLE', pageClass: 'p-student p-timetable' },
      },
      'timetable',
    ),
    { name: 'student.timetable.list', url: '/list?day', data: { parentState: 'student' } },
  ],
};
