import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

/** Referrals and what became of them. */
export const childProtectionFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'childprotection',
        url: '/childprotection',
        abstract: true,
        data: {
          title: 'CHILD_PROTECTION.CHILD_PROTECTION',
          pageClass: 'p-childprotection',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresRoles: ['employee'],
          nextDay: true,
        },
      },
      async () => (await import('./child-protection-page')).childProtectionPage,
    ),
    {
      name: 'childprotection.list',
      url: '/list?page',
      data: { headerGradientColors: { from: '#4889ec', to: '#4ba8e7' } },
    },
  ],
};
