import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** What the school holds on its learners. */
export const recordsFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'medical',
        url: '/medical',
        data: {
          title: 'MEDICAL.MY_MEDICAL_INFO',
          pageClass: 'p-medical',
          headerGradientColors: { from: '#D63B75', to: '#D63B8F' },
          parentState: 'home',
          requiresRoles: ['learner', 'parent'],
        },
      },
      'medical',
    ),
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
  ],
};
