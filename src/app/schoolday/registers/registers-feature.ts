import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

/** Taking the registers. */
export const registersFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'registers',
        abstract: true,
        data: {
          title: 'REGISTER.REGISTERS',
          pageClass: 'p-registers',
          headerGradientColors: { from: '#4996cd', to: '#8282c6' },
          parentState: 'home',
          requiresRoles: ['employee'],
          nextDay: 'registers.lobby',
        },
      },
      async () => (await import('./registers-pages')).registersPage,
    ),
    // Another date changes the address alone: the lobby loads that day's registers itself.
    lazyState(
      { name: 'registers.lobby', url: '/registers?date', params: { date: { dynamic: true } } },
      async () => (await import('./registers-pages')).lobbyPage,
    ),
    lazyState(
      {
        name: 'registers.change-teacher',
        url: '/registers/change-teacher?date',
        data: { parentState: 'registers.lobby', nextDay: true },
      },
      async () => (await import('./registers-pages')).changeTeacherPage,
    ),
    lazyState(
      {
        name: 'registers.register',
        url: '/registers/register/{id:int}/:page?date',
        data: { parentState: 'registers.lobby' },
      },
      async () => (await import('./registers-pages')).registerPage,
    ),
  ],
};
