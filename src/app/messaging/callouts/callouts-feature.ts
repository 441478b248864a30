import { inject } from '@angular/core';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { RegisterAdditions } from '../../schoolday/shared/register-additions';

/** Calls for a colleague to come. */
export const calloutsFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'employeecallout',
        url: '/employeecallout',
        abstract: true,
        data: { title: 'CALLOUT.CALLOUT', parentState: 'home', requiresRoles: ['employee'], nextDay: true },
      },
      async () => (await import('./callouts-pages')).calloutsPage,
    ),
    lazyState(
      { name: 'employeecallout.list', url: '/list?page' },
      async () => (await import('./callouts-pages')).listPage,
    ),
  ],
  onStart: () => inject(RegisterAdditions).register(async () => (await import('./register-button')).registerButton),
};
