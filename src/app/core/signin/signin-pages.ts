import { Transition } from '@uirouter/core';
import { PagePart } from '../routing/page-state';
import { Demo } from './demo/demo';
import { LinkAccount } from './link-account/link-account';
import { LinkArrivalService } from './link-arrival-service';
import { Reset } from './reset/reset';

/** The pages beside the login page; they load when the first of them is opened. */
export const demoPage: PagePart = { component: Demo };

export const resetPage: PagePart = {
  component: Reset,
  redirectTo: (transition: Transition) => transition.injector().get(LinkArrivalService).arriveAtReset(transition),
};

export const linkAccountPage: PagePart = {
  component: LinkAccount,
  redirectTo: (transition: Transition) => transition.injector().get(LinkArrivalService).arriveAtLinkAccount(transition),
};
