import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** A learner's attendance in figures. */
export const attendanceFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'attendance',
        url: '/attendance',
        abstract: true,
        data: {
          title: 'ATTENDANCE.MY_ATTENDANCE',
          pageClass: 'p-attendance',
          headerGradientColors: { from: '#eca54a', to: '#eca54a' },
          requiresAuth: true,
        },
      },
      'attendance',
    ),
    { name: 'attendance.list', url: '/list?page', data: { parentState: 'home' } },
    emptyState(
      {
        name: 'student.attendance',
        url: '/attendance',
        abstract: true,
        data: { pageClass: 'p-student p-attendance' },
      },
      'attendance',
    ),
    {
      name: 'student.attendance.list',
      url: '/list?page',
      data: { title: 'ATTENDANCE.ATTENDANCE', parentState: 'student' },
    },
  ],
};
