import { Injectable, inject } from '@angular/core';
import { deviceMarginConstants } from '../../core/constants';
import { device } from './device';
import { WindowWidthService } from './window-width-service';

/** The device's kind and pointer, and the size class of its screen. */
@Injectable({ providedIn: 'root' })
export class DeviceService {
  private readonly _windowWidthService = inject(WindowWidthService);

  readonly deviceLib = device;
  readonly isHybrid = device.hybrid();
  readonly isTouch = device.touch();
  readonly isMac = device.mac();

  get desktop(): boolean {
    return device.desktop();
  }

  get tablet(): boolean {
    return device.tablet();
  }

  get mobile(): boolean {
    return device.mobile();
  }

  isMobileScreen(): boolean {
    return this._windowWidthService.windowWidth <= deviceMarginConstants.MOBILE_MARGIN;
  }

  isTabletScreen(): boolean {
    return this._windowWidthService.windowWidth <= deviceMarginConstants.TABLET_MARGIN;
  }

  isPortraitOrientation(): boolean {
    return window.matchMedia('(orientation: portrait)').matches;
  }
}
