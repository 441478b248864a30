import { DestroyRef, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';

interface LoadInTurn<Choice> {
  /** Until the latest choice has been answered. */
  readonly isRunning: boolean;
  ask(choice: Choice): Promise<void>;
}

/**
 * For a service that keeps whichever reply comes last: the next load is sent when the present one has answered, and
 * then only that of the latest choice. Called where a component's fields are set; it sends nothing once that has gone.
 */
export function loadInTurn<Choice>(load: (choice: Choice) => Promise<void>): LoadInTurn<Choice> {
  const destroyRef = inject(DestroyRef);
  let waiting: Choice[] = [];
  const turns = {
    isRunning: false,
    async ask(choice: Choice) {
      waiting = [choice];
      if (turns.isRunning) return;
      turns.isRunning = true;
      while (waiting.length && !destroyRef.destroyed) await load(waiting.pop()!).catch(reportFault);
      turns.isRunning = false;
    },
  };
  return turns;
}
