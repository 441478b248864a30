import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { PeopleAdditions } from '../../people/shared/people-additions';

const pages = () => import('./document-messaging-pages');

/** Sending each family its own document. */
export const documentMessagingFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'documents-message',
        url: '/documents-message',
        abstract: true,
        data: { title: 'PAGE_TITLE.DOCUMENT_MESSAGING', requiresRoles: ['employee'] },
      },
      async () => (await pages()).documentsMessagePage,
    ),
    lazyState(
      { name: 'documents-message.select', url: '/search', data: { parentState: 'home' } },
      async () => (await pages()).selectPage,
    ),
    lazyState(
      { name: 'documents-message.types', url: '/type', data: { parentState: 'documents-message.select' } },
      async () => (await pages()).typesPage,
    ),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => (await import('./next-button')).nextButton),
};
