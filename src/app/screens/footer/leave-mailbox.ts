import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { delayConstantsService } from '../../core/constants';
import { RouteClassService } from '../../core/routing/route-class-service';
import { AuthService } from '../../core/session/auth-service';
import { MenuService } from '../services/menu-service';
import { PageTarget } from './footer-card';

const PAUSE = 200;

/** Leads from the messages, which have no menu around them, to a page that has. */
@Injectable({ providedIn: 'root' })
export class LeaveMailbox {
  private readonly _authService = inject(AuthService);
  private readonly _menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);

  get isInMailbox(): boolean {
    return this._routeClassService.firstPartOfCurrentState === 'communicator';
  }

  goTo({ state, params }: PageTarget): void {
    this._routeClassService.isMenuIn = true;
    this._authService.isNotFirstAuth = false;
    this._menuService.menu = null;
    setTimeout(
      () => void this._stateService.go(state, params),
      delayConstantsService.WAIT_END_OF_STATE_ANIMATION_OUT + PAUSE,
    );
  }
}
