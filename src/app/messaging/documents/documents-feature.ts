import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** A person's documents. */
export const documentsFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'documents',
        url: '/documents',
        data: {
          title: 'DOCUMENT.MY_DOCUMENTS',
          pageClass: 'p-documents',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'documents',
    ),
    emptyState(
      {
        name: 'student.documents',
        url: '/documents',
        data: { title: 'DOCUMENT.DOCUMENTS', pageClass: 'p-documents p-student', parentState: 'student' },
      },
      'documents',
    ),
  ],
};
