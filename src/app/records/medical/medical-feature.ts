import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { PeopleAdditions, PeopleBlock } from '../../people/shared/people-additions';

const medicalColors = { from: '#D63B75', to: '#D63B8F' };

const block: PeopleBlock = {
  place: 'learner-info',
  pages: { second: ['medical'] },
  load: async () => (await import('./b-medical-info/b-medical-info')).BMedicalInfo,
  bind: ({ data }) => ({ data }),
};

/** A learner's medical record. */
export const medicalFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'medical',
        url: '/medical',
        data: {
          title: 'MEDICAL.MY_MEDICAL_INFO',
          pageClass: 'p-medical',
          headerGradientColors: medicalColors,
          parentState: 'home',
          requiresRoles: ['learner', 'parent'],
          isAboutLearner: true,
        },
      },
      async () => (await import('./medical-pages')).medicalPage,
    ),
    lazyState(
      {
        name: 'student.medical',
        url: '/medical',
        data: { title: 'MEDICAL.MEDICAL_INFO', pageClass: 'p-medical p-student', parentState: 'student' },
      },
      async () => (await import('./medical-pages')).studentMedicalPage,
    ),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => ({ blocks: [block] })),
};
