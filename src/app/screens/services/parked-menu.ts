import { Injectable, inject } from '@angular/core';
import { RouteClassService } from '../../core/routing/route-class-service';
import { ConfigService } from '../../core/session/config-service';

/** Tells whether a wide window keeps room at its edge for the parked menu. */
@Injectable({ providedIn: 'root' })
export class ParkedMenu {
  private readonly _configService = inject(ConfigService);
  private readonly _routeClassService = inject(RouteClassService);

  get isParked(): boolean {
    const { fullStateName, rootStateName } = this._routeClassService;
    const { isMenuCenterStates, isHideMenu } = this._configService;
    return !isMenuCenterStates.includes(fullStateName) && !isHideMenu.includes(rootStateName);
  }
}
