import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

const page = async () => ({ component: (await import('./catering-page')).CateringPage });
const headerGradientColors = { from: '#4889ec', to: '#4ba8e7' };

/** Meals and their balance. */
export const cateringFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'catering',
        url: '/catering',
        abstract: true,
        data: {
          title: 'CATERING.MY_CATERING',
          pageClass: 'p-catering',
          nextDay: true,
          headerGradientColors,
          requiresAuth: true,
        },
      },
      page,
    ),
    { name: 'catering.info', url: '/info', data: { title: 'CATERING.CATERING', parentState: 'home' } },
    lazyState(
      {
        name: 'student.catering',
        url: '/catering',
        abstract: true,
        data: {
          title: 'CATERING.CATERING',
          pageClass: 'p-student p-catering',
          nextDay: true,
          headerGradientColors,
          parentState: 'student',
        },
      },
      async () => ({ views: { studentPage: await page() } }),
    ),
    { name: 'student.catering.info', url: '/info' },
  ],
};
