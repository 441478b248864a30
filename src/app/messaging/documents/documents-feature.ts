import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { PeopleAdditions, PeopleBlock } from '../../people/shared/people-additions';

const table: PeopleBlock = {
  place: 'learner-info',
  pages: { names: ['documents', 'student.documents'] },
  load: async () => (await import('./t-documents/t-documents')).TDocuments,
  bind: ({ data }) => ({ documents: data }),
};

/** A person's documents. */
export const documentsFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'documents',
        url: '/documents',
        data: {
          title: 'DOCUMENT.MY_DOCUMENTS',
          pageClass: 'p-documents',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'home',
          requiresAuth: true,
          isAboutLearner: true,
        },
      },
      async () => (await import('./documents-pages')).documentsPage,
    ),
    lazyState(
      {
        name: 'student.documents',
        url: '/documents',
        data: { title: 'DOCUMENT.DOCUMENTS', pageClass: 'p-documents p-student', parentState: 'student' },
      },
      async () => (await import('./documents-pages')).studentDocumentsPage,
    ),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => ({ blocks: [table] })),
};
