import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** Messages, noticeboard, callouts and documents. */
export const messagingFeature: Feature = {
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
  ],
};
