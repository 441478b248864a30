/*
 * Declares the routes around signing in and gathers them with their modals into one feature. The
 * login page comes with this code, while reset, demo and link-account each import `signin-pages`,
 * so the first of them to open loads the code for all three. Of these four, only link-account does
 * not set `isPublic`.
 */
import { Transition } from '@uirouter/core';
import { Feature } from '../feature';
import { PageData, PageState, lazyState } from '../routing/page-state';
import { Login } from './login/login';
import { LoginArrivalService, ONE_TIME_PARAMS } from './login-arrival-service';
import { signinModals } from './signin-modals';

const headerGradientColors = { from: '#8282c6', to: '#4996cd' };
const demoData: PageData = { isPublic: true, pageClass: 'p-demo', parentState: 'login', headerGradientColors };

/**
 * The one-time names must stand in the address, as UI-Router passes on only the query parameters a
 * state declares; ['a', 'b'] would give "/login?id&code&a&b".
 */
const login: PageState = {
  name: 'login',
  url: `/login?id&code&${ONE_TIME_PARAMS.join('&')}`,
  data: { isPublic: true, pageClass: 'p-login', title: 'LOGIN.LOGIN_PAGE', headerGradientColors },
  component: Login,
  redirectTo: (transition: Transition) => transition.injector().get(LoginArrivalService).arrive(transition),
  resolve: [
    {
      token: 'resetToken',
      deps: [Transition],
      // After a redirect the current transition may have lost `reset`; the first one of the chain
      // still has it.
      resolveFn: (transition: Transition) => transition.originalTransition().params()['reset'],
    },
  ],
};

/** The pages before signing in. */
export const signinFeature: Feature = {
  isForStrangers: true,
  states: [
    login,
    lazyState(
      {
        name: 'reset',
        url: '/reset?id&code',
        data: { isPublic: true, pageClass: 'p-reset', parentState: 'login', headerGradientColors },
      },
      () => import('./signin-pages').then(({ resetPage }) => resetPage),
    ),
    lazyState({ name: 'demo', url: '/demo', data: demoData }, () =>
      import('./signin-pages').then(({ demoPage }) => demoPage),
    ),
    { name: 'demo.employee', url: '/employee', data: { parentState: 'demo' } },
    { name: 'demo.parent', url: '/parent', data: { parentState: 'demo' } },
    { name: 'demo.learner', url: '/learner', data: { parentState: 'demo' } },
    lazyState(
      {
        name: 'link-account',
        url: '/link_account?issuer&token',
        data: { pageClass: 'p-link-account', title: 'PAGE_TITLE.LINK_ACCOUNT_PAGE', headerGradientColors },
      },
      () => import('./signin-pages').then(({ linkAccountPage }) => linkAccountPage),
    ),
  ],
  modals: signinModals,
};
