import { DestroyRef, inject } from '@angular/core';
import { StateService, Transition, TransitionService } from '@uirouter/core';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';

/**
 * A marksheet takes marks for as long as the next page loads. So those typed meanwhile are asked about before it goes.
 * Called where the marksheet pages are made.
 */
export function guardWhileLeaving(): void {
  const blockedTransitionService = inject(BlockedTransitionService);
  const stateService = inject(StateService);

  function mayArrive(transition: Transition): boolean {
    const { name } = transition.to();
    const isLost = () => name !== 'login' && blockedTransitionService.isLostBy(transition);
    if (!isLost()) return true;
    blockedTransitionService.ask(isLost, () => stateService.go(name!, transition.params()));
    return false;
  }

  const stop = inject(TransitionService).onFinish({ from: 'marksheets.*' }, mayArrive);
  inject(DestroyRef).onDestroy(() => stop());
}
