import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { RouteClassService } from '../../core/routing/route-class-service';
import { ConfigService } from '../../core/session/config-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { DeviceService } from '../../ui/layout/device-service';
import { changeMenu } from './change-menu';
import { MenuService } from './menu-service';

/** Leads home, and from a learner's or a child's view back to the signed-in person's own. */
@Injectable({ providedIn: 'root' })
export class OwnViewService {
  private readonly _configService = inject(ConfigService);
  private readonly _deviceService = inject(DeviceService);
  private readonly _menuService = inject(MenuService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  private readonly _userService = inject(UserService);

  async show(): Promise<void> {
    const wasCentred = this._configService.isMenuCenterStates.includes(this._routeClassService.fullStateName);
    try {
      await this._stateService.go('home');
    } catch {
      return; // The move was refused or overtaken, so everything stays as it was.
    }
    this._clearLearner();
    const hasCircle = !this._deviceService.isMobileScreen() && this._menuService.menu;
    if (!hasCircle || this._isOwnMenu) this._menuService.showOwnMenu();
    else changeMenu(this._menuService, wasCentred, () => this._showOwnMenu());
  }

  private get _isOwnMenu(): boolean {
    const name = this._userService.user?.mainMenuName;
    return !!name && this._menuService.menu === this._menuService.availableMenu?.[name].mainMenu;
  }

  private _showOwnMenu(): void {
    this._menuService.toHome = true;
    this._menuService.showOwnMenu();
  }

  private _clearLearner(): void {
    const { user } = this._userService;
    if (this._roleFlagsService.isEmployee) this._userService.activeChild = null;
    if (user) user.activeStudent = null;
  }
}
