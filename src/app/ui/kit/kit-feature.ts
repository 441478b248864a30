import { Feature } from '../../core/feature';
import { loadMessageFormat } from '../../core/i18n/message-format-interpolation';
import { lazyState } from '../../core/routing/page-state';

declare const ngDevMode: unknown;

/** The page that shows each piece in each state, for whoever changes one; only development builds have it. */
export const kitFeatures: Feature[] = ngDevMode
  ? [
      {
        isForStrangers: true,
        // Nobody is signed in here, so no report goes out that would lead to the login page.
        onStart: () => document.body.setAttribute('request-stop', `${document.body.getAttribute('request-stop')} kit`),
        states: [
          lazyState(
            {
              name: 'kit',
              url: '/kit?section',
              params: { section: { dynamic: true } },
              data: {
                title: 'Kit',
                isPublic: true,
                pageClass: 'p-kit',
                headerGradientColors: { from: '#8282c6', to: '#4996cd' },
              },
            },
            async () => {
              await loadMessageFormat();
              (await import('../forms/steady-numbers')).steadyNumbers();
              return { component: (await import('./kit')).Kit };
            },
          ),
        ],
      },
    ]
  : [];
