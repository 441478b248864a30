import { ProviderToken } from '@angular/core';
import { Transition } from '@uirouter/core';

/**
 * An `onExit` that clears a service once another page has opened. A move that is called off, or that leads to the same
 * page for another learner, tab or child, clears nothing.
 */
export function whenLeft(page: string, service: ProviderToken<{ leave(): void }>) {
  return (transition: Transition): void => {
    if (transition.to().name!.split('.').includes(page)) return;
    const held = transition.injector().get<{ leave(): void }>(service);
    transition.onSuccess({}, () => held.leave());
  };
}
