import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** Clubs, catering, the calendar and forms. */
export const activitiesFeature: Feature = {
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
        name: 'catering',
        url: '/catering',
        abstract: true,
        data: {
          title: 'CATERING.MY_CATERING',
          pageClass: 'p-catering',
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
          requiresAuth: true,
        },
      },
      'catering',
    ),
    { name: 'catering.info', url: '/info', data: { title: 'CATERING.CATERING', parentState: 'home' } },
  ],
};
