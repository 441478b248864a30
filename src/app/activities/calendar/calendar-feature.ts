import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** The calendar and its feeds. */
export const calendarFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'calendar',
        url: '/calendar',
        data: {
          title: 'CALENDAR.MY_CALENDAR',
          pageClass: 'p-calendar',
          headerGradientColors: { from: '#2abcc5', to: '#4dbdaf' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'calendar',
    ),
    emptyState(
      {
        name: 'student.calendar',
        url: '/calendar',
        data: { title: 'CALENDAR.CALENDAR', pageClass: 'p-student p-calendar', parentState: 'student' },
      },
      'calendar',
    ),
  ],
};
