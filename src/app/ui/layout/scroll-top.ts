import { DestroyRef, Directive, inject } from '@angular/core';
import { deviceMarginConstants } from '../../core/constants';
import { AppEvents } from '../../core/events/app-events';
import { WindowWidthService } from './window-width-service';

/** Starts each new page at its top on phones, where the window itself scrolls; stands on the page outlet. */
@Directive({ selector: '[scrollTop]' })
export class ScrollTop {
  private readonly _windowWidthService = inject(WindowWidthService);
  private _shownState = '';

  constructor() {
    const stop = inject(AppEvents).on('state.changeState', ({ state }) => {
      const isPhone = this._windowWidthService.windowWidth <= deviceMarginConstants.MOBILE_MARGIN;
      if (isPhone && state !== this._shownState) window.scrollTo(0, 0);
      this._shownState = state;
    });
    inject(DestroyRef).onDestroy(stop);
  }
}
