import { Feature } from '../core/feature';
import { lazyState } from '../core/routing/page-state';

/** The pages that belong to no one subject of school life. */
export const screensFeature: Feature = {
  isForStrangers: true,
  states: [
    lazyState(
      {
        name: 'home',
        url: '/',
        data: {
          title: 'PAGE_TITLE.HOME',
          pageClass: 'p-home',
          headerGradientColors: { from: '#8282c6', to: '#4996cd' },
          requiresAuth: true,
        },
      },
      async () => ({ component: (await import('./home/home')).Home }),
    ),
    lazyState(
      {
        name: 'account',
        url: '/account',
        data: {
          title: 'STUDENT_ACCOUNT_DETAILS.MY_ACCOUNT',
          pageClass: 'p-account',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      async () => (await import('./account/account-page')).accountPage,
    ),
    lazyState(
      {
        name: 'student.account',
        url: '/account',
        data: {
          title: 'STUDENT_ACCOUNT_DETAILS.ACCOUNT_INFO',
          pageClass: 'p-student p-account',
          parentState: 'student',
        },
      },
      async () => {
        const { component, ...loads } = (await import('./account/account-page')).accountPage;
        return { ...loads, views: { studentPage: { component } } };
      },
    ),
    lazyState(
      {
        name: 'about',
        url: '/about',
        data: {
          title: 'PAGE_TITLE.ABOUT',
          pageClass: 'p-about',
          headerGradientColors: { from: 'red', to: 'green' },
          parentState: 'home',
          requiresRoles: ['employee', 'parent'],
        },
      },
      async () => ({ component: (await import('./about/about')).About }),
    ),
    lazyState(
      {
        name: 'links',
        url: '/links',
        abstract: true,
        data: {
          title: 'PAGE_TITLE.MY_LINKS',
          pageClass: 'p-links',
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      async () => (await import('./links/links-page')).linksPage,
    ),
    { name: 'links.list', url: '/list?page' },
  ],
};
