/*
 * The pointer facts are read once, when the service is created; the screen class is worked out
 * anew from the window width at each call.
 */
import { Injectable, inject } from '@angular/core';
import { deviceMarginConstants } from '../../core/constants';
import { device } from './device';
import { WindowWidthService } from './window-width-service';

/** The device's pointer, and the size class of its screen. */
@Injectable({ providedIn: 'root' })
export class DeviceService {
  private readonly _windowWidthService = inject(WindowWidthService);

  readonly isHybrid = device.hybrid();
  readonly isTouch = device.touch();
  readonly isMac = device.mac();

  isMobileScreen(): boolean {
    // The margin itself still counts as mobile.
    return this._windowWidthService.windowWidth <= deviceMarginConstants.MOBILE_MARGIN;
  }
}
