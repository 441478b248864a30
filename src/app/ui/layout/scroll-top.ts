import { DestroyRef, Directive, inject } from '@angular/core';
import { AppEvents } from '../../core/events/app-events';

/** Starts each new page at its top, however far the one before was scrolled; stands on the page outlet. */
@Directive({ selector: '[scrollTop]' })
export class ScrollTop {
  private _shownState = '';

  constructor() {
    const stop = inject(AppEvents).on('state.changeState', ({ state }) => {
      if (state !== this._shownState) window.scrollTo(0, 0);
      this._shownState = state;
    });
    inject(DestroyRef).onDestroy(stop);
  }
}
