import { DestroyRef, Directive, inject } from '@angular/core';
import { AppEvents } from '../../core/events/app-events';
import { DeviceService } from './device-service';

/** Starts each new page at its top on phones, where the window itself scrolls; stands on the page outlet. */
@Directive({ selector: '[scrollTop]' })
export class ScrollTop {
  private _shownState = '';

  constructor() {
    const deviceService = inject(DeviceService);
    const stop = inject(AppEvents).on('state.changeState', ({ state }) => {
      if (deviceService.isMobileScreen() && state !== this._shownState) window.scrollTo(0, 0);
      this._shownState = state;
    });
    inject(DestroyRef).onDestroy(stop);
  }
}
