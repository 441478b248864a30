import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** A learner's assessment grids. */
export const gridsFeature: Feature = {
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
    emptyState(
      {
        name: 'student.assessment',
        url: '/assessment',
        abstract: true,
        data: {
          title: 'PAGE_TITLE.MY_ASSESSMENT',
          pageClass: 'p-student p-assessment',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'student',
        },
      },
      'assessment',
    ),
    {
      name: 'student.assessment.list',
      url: '/list?year&tab',
      params: { year: { dynamic: true }, tab: { dynamic: true } },
    },
  ],
};
