import { RawParams, TargetState, Transition } from '@uirouter/core';

/**
 * Opens the same page without the given parameters, and with `more`. They leave the address and its entry in the
 * history at once, and never reach the parameters that others read of the current page.
 */
export function withoutParams(transition: Transition, names: readonly string[], more?: RawParams): TargetState {
  const params: RawParams = { ...transition.params(), ...more };
  for (const name of names) params[name] = null;
  const state = transition.to().name!;
  return cleanTarget(transition, state, params).withOptions({ reload: state, reloadState: transition.$to() });
}

/** Goes to a page that takes the place of the one in the address. */
export function cleanTarget(transition: Transition, state: string, params: RawParams = {}): TargetState {
  const { stateRegistry, stateService } = transition.router;
  if (transition.originalTransition().options().source === 'url') {
    // The router replaces the address only once the page has opened.
    const address = stateRegistry.get(state)!.$$state!().url?.format(params) ?? '/';
    history.replaceState(history.state, '', `${location.pathname}${location.search}#!${address}`);
  }
  return stateService.target(state, params, { inherit: false });
}
