import { DestroyRef, Directive, inject } from '@angular/core';
import { TransitionService } from '@uirouter/core';

/** Whoever goes on to the next learner stays at the same column, though the view is built afresh. */
@Directive({ selector: '[saveScrollPosition]' })
export class SaveScrollPosition {
  constructor() {
    const between = { from: 'marksheets.rating', to: 'marksheets.rating' };
    const keepPlace = () => {
      const top = window.scrollY;
      setTimeout(() => requestAnimationFrame(() => window.scrollTo({ top })));
    };
    const stop = inject(TransitionService).onSuccess(between, keepPlace, { priority: 100 });
    inject(DestroyRef).onDestroy(() => stop());
  }
}
