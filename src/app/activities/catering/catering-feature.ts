import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

const headerGradientColors = { from: '#4889ec', to: '#4ba8e7' };

/** Meals and their balance. */
export const cateringFeature: Feature = {
  states: [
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
  ],
};
