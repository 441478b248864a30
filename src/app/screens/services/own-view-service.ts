import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { ChildChoice } from './child-choice';
import { MenuService } from './menu-service';
import { AS_ONESELF } from './person-keeper';

/** Leads from a learner's or a child's view back to the signed-in person's own. */
@Injectable({ providedIn: 'root' })
export class OwnViewService {
  private readonly _childChoice = inject(ChildChoice);
  private readonly _menuService = inject(MenuService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _stateService = inject(StateService);
  private readonly _userService = inject(UserService);

  async show(state = 'home'): Promise<void> {
    this._childChoice.callOff();
    const [move] = await Promise.allSettled([this._stateService.go(state, {}, AS_ONESELF)]);
    // After a move that was refused or overtaken everything stays as it was.
    if (move.status === 'rejected') return;
    if (this._roleFlagsService.isEmployee) this._userService.activeChild = null;
    this._menuService.showHalf('mainMenu');
  }
}
