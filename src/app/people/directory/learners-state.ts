import { lazyState } from '../../core/routing/page-state';

export const learnersState = lazyState(
  {
    name: 'learners',
    url: '/learners',
    data: {
      title: 'ROLE.LEARNERS',
      pageClass: 'p-learners',
      headerGradientColors: { from: '#50b4d5', to: '#509bd5' },
      parentState: 'home',
      requiresRoles: ['employee', 'parent'],
      isStaffWork: true,
    },
  },
  async () => (await import('./learners-page')).learnersPage,
);
