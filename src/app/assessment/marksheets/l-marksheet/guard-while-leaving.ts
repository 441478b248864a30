import { DestroyRef, inject } from '@angular/core';
import { RejectType, StateService, Transition, TransitionService } from '@uirouter/core';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { MarksheetService } from '../marksheet-service';

/**
 * The grid takes marks for as long as the next page loads. So those typed meanwhile are asked about before it goes, and
 * after a move that fails it is guarded again. Called where the grid is made.
 */
export function guardWhileLeaving(): void {
  const blockedTransitionService = inject(BlockedTransitionService);
  const marksheetService = inject(MarksheetService);
  const stateService = inject(StateService);
  const transitionService = inject(TransitionService);

  function mayArrive(transition: Transition): boolean {
    const { name } = transition.to();
    if (name === 'login' || !blockedTransitionService.isTransitionBlocked) return true;
    blockedTransitionService.askBefore(() => void stateService.go(name!, transition.params()));
    return false;
  }

  function guardAgain(transition: Transition): void {
    if (transition.error().type !== RejectType.SUPERSEDED) marksheetService.guard();
  }

  const leaving = { exiting: 'marksheets.selection-learners' };
  const stops = [transitionService.onFinish(leaving, mayArrive), transitionService.onError(leaving, guardAgain)];
  inject(DestroyRef).onDestroy(() => stops.forEach((stop) => stop()));
}
