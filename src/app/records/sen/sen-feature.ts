import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { PeopleAdditions, PeopleBlock } from '../../people/shared/people-additions';

const block: PeopleBlock = {
  place: 'learner-info',
  pages: { second: ['sen'] },
  load: async () => (await import('./b-sen-info/b-sen-info')).BSenInfo,
  bind: ({ data }) => ({ data }),
};

/** Special educational needs. */
export const senFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'sen',
        url: '/sen',
        data: {
          title: 'PAGE_TITLE.SPECIAL_NEEDS',
          pageClass: 'p-sen',
          headerGradientColors: { from: '#5f62d8', to: '#3988c6' },
          parentState: 'home',
          requiresAuth: true,
          isAboutLearner: true,
        },
      },
      async () => (await import('./sen-pages')).senPage,
    ),
    lazyState(
      {
        name: 'student.sen',
        url: '/sen',
        data: {
          title: 'PAGE_TITLE.SPECIAL_NEEDS',
          pageClass: 'p-sen p-student',
          headerGradientColors: { from: '#5f62d8', to: '#3988c6' },
          parentState: 'student',
        },
      },
      async () => (await import('./sen-pages')).studentSenPage,
    ),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => ({ blocks: [block] })),
};
