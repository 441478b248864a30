import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

/** Detention sessions and their learners. */
export const detentionsFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'detention',
        url: '/detentions',
        abstract: true,
        data: {
          title: 'DETENTION.DETENTIONS',
          pageClass: 'p-detentions',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          requiresRoles: ['employee'],
        },
      },
      async () => (await import('./detentions-pages')).detentionsPage,
    ),
    lazyState(
      {
        name: 'detention.sessions',
        url: '/sessions?from_date&until_date&type',
        // The list's filters write themselves into the address and load what they need.
        params: { from_date: { dynamic: true }, until_date: { dynamic: true }, type: { dynamic: true } },
        data: { parentState: 'home', nextDay: true },
      },
      async () => (await import('./detentions-pages')).sessionsPage,
    ),
    lazyState(
      {
        name: 'detention.session',
        url: '/session/:id',
        params: { detentionsParams: null },
        data: { parentState: 'detention.sessions' },
      },
      async () => (await import('./detentions-pages')).sessionPage,
    ),
  ],
  modals: () => import('./detentions-modals').then((file) => file.detentionsModals),
};
