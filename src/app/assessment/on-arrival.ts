import { Transition } from '@uirouter/core';

/**
 * The old page stays on the screen while the next one loads, and for good if the move is called off. So a service
 * changes hands only once the move has succeeded, just before the views do: first what is left, then what is entered.
 */
export function onArrival(transition: Transition, step: 'leave' | 'enter', run: () => void): void {
  transition.onSuccess({}, run, { priority: step === 'leave' ? 20 : 10 });
}
