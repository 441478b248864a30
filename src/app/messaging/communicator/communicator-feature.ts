import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { PeopleAdditions } from '../../people/shared/people-additions';

/** The mailbox and writing messages. */
export const communicatorFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'communicator',
        url: '/communicator',
        abstract: true,
        data: {
          title: 'COMMUNICATOR.COMMUNICATOR',
          pageClass: 'p-communicator',
          headerGradientColors: { from: '#e95555', to: '#e95555' },
          parentState: 'home',
          requiresAuth: true,
          setsChildAside: true,
        },
      },
      async () => (await import('./communicator-page')).communicatorPage,
    ),
    lazyState(
      { name: 'communicator.mailbox', url: '/mailbox' },
      async () => (await import('./mailbox-page')).mailboxPage,
    ),
    lazyState({ name: 'communicator.send', url: '/send' }, async () => (await import('./send-page')).sendPage),
  ],
  onStart: () => inject(PeopleAdditions).register(async () => (await import('./picker-next')).pickerNext),
};
