import { Injectable, inject } from '@angular/core';
import { RouteClassService } from '../../core/routing/route-class-service';
import { ConfigService } from '../../core/session/config-service';

/** Tells whether a wide window keeps room at its edge for the parked menu. */
@Injectable({ providedIn: 'root' })
export class ParkedMenu {
  private readonly _configService = inject(ConfigService);
  private readonly _routeClassService = inject(RouteClassService);
  /** The menu's circle, while there is one; it is parked at an item, or at -1 in the centre. */
  circle: { readonly activeItem: number } | null = null;

  get isParked(): boolean {
    return !this._configService.isMenuCenterStates.includes(this._routeClassService.fullStateName) && !this.isAway;
  }

  /** The circle has yet to make room for the page, as after a typed address. */
  get isInCentre(): boolean {
    return this.circle?.activeItem === -1;
  }

  /** The page does without the menu, and has the window's whole width. */
  get isAway(): boolean {
    return this._configService.isHideMenu.includes(this._routeClassService.rootStateName);
  }
}
