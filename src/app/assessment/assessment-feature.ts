import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** Assessment grids, marksheets and reports. */
export const assessmentFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'assessment',
        url: '/assessment',
        abstract: true,
        data: {
          title: 'PAGE_TITLE.MY_ASSESSMENT',
          pageClass: 'p-assessment',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'assessment',
    ),
    { name: 'assessment.list', url: '/list?year&tab' },
  ],
};
