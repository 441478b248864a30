import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** Special educational needs. */
export const senFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'sen',
        url: '/sen',
        data: {
          title: 'SEN.SEN',
          pageClass: 'p-sen',
          headerGradientColors: { from: '#5f62d8', to: '#3988c6' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'sen',
    ),
    emptyState(
      {
        name: 'student.sen',
        url: '/sen',
        data: {
          title: 'SEN.SEN',
          pageClass: 'p-sen p-student',
          headerGradientColors: { from: '#5f62d8', to: '#3988c6' },
          parentState: 'student',
        },
      },
      'sen',
    ),
  ],
};
