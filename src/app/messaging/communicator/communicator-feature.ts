import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** The mailbox and writing messages. */
export const communicatorFeature: Feature = {
  states: [
    emptyState(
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
        },
      },
      'communicator',
    ),
    lazyState(
      { name: 'communicator.mailbox', url: '/mailbox' },
      async () => (await import('./mailbox-page')).mailboxPage,
    ),
    { name: 'communicator.send', url: '/send', header: { wayBack: () => ({ state: 'communicator.mailbox' }) } },
  ],
};
