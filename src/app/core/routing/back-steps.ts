import { DestroyRef, Injectable, inject } from '@angular/core';

/** Steps inside a page that its way back takes first, such as from a phone's summary to the list that it covers. */
@Injectable({ providedIn: 'root' })
export class BackSteps {
  readonly steps = new Set<() => boolean>();

  /** Gives true when there was one to take. */
  take(): boolean {
    return [...this.steps].some((step) => step());
  }
}

/** Says, where a page's fields are set, what the way back closes before it leaves; `step` tells whether it did. */
export function stepBackFirst(step: () => boolean): void {
  const { steps } = inject(BackSteps);
  steps.add(step);
  inject(DestroyRef).onDestroy(() => steps.delete(step));
}
