import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

const loadPages = () => import('./assessment-page');

/** A learner's assessment grids. */
export const gridsFeature: Feature = {
  states: [
    lazyState(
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
      async () => (await loadPages()).assessmentPage,
    ),
    { name: 'assessment.list', url: '/list?year&tab' },
    lazyState(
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
      async () => (await loadPages()).studentAssessmentPage,
    ),
    {
      name: 'student.assessment.list',
      url: '/list?year&tab',
      params: { year: { dynamic: true }, tab: { dynamic: true } },
    },
  ],
};
