import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** Sending each family its own document. */
export const documentMessagingFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'documents-message',
        url: '/documents-message',
        abstract: true,
        data: { title: 'PAGE_TITLE.DOCUMENT_MESSAGING', requiresRoles: ['employee'] },
      },
      'documents_message',
    ),
    { name: 'documents-message.select', url: '/search', data: { parentState: 'home' } },
    { name: 'documents-message.types', url: '/type', data: { parentState: 'documents-message.select' } },
  ],
};
