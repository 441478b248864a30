import { Component, DestroyRef, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ChildRecord } from '../../../core/session/login-context';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { UserService } from '../../../core/session/user-service';
import { MenuService } from '../../services/menu-service';
import { BPhoto } from '../../shared/b-photo/b-photo';

/** A parent's children; the chosen one is whose data the pages show. */
@Component({
  selector: 'l-children',
  imports: [BPhoto, I18nPipe],
  templateUrl: './l-children.html',
  styleUrl: './l-children.scss',
})
export class LChildren {
  private readonly _userService = inject(UserService);
  private readonly _menuService = inject(MenuService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private _chosen: ChildRecord | null = null;

  readonly bindedChildren = input<ChildRecord[]>([]);
  readonly bindedActiveChildIndex = input(-1);

  constructor() {
    inject(DestroyRef).onDestroy(() => (this._chosen = null));
  }

  /** The switch is a step of a menu programme, so that it happens while the menu forms anew. */
  async selectChild(index: number): Promise<void> {
    const child = this.bindedChildren()[index];
    this._chosen = child;
    if (index === this.bindedActiveChildIndex()) return;
    if (!child.logo) {
      try {
        await this._userService.loadAsyncUserData({ children: child, logoSize: this._menuService.config.LOGO_SIZE });
      } catch {
        return;
      }
      if (this._chosen !== child) return;
    }
    const { MENU_HIDE, MENU_INIT } = this._menuService.eventsName;
    this._menuService.setEvents([MENU_HIDE, MENU_INIT, null], undefined, [null, () => this._show(child), 'bindEvents']);
  }

  private _show(child: ChildRecord): void {
    this._userService.activeChild = child;
    this._menuService.logo = child.logo ?? {};
    if (this._roleFlagsService.isEmployee) this._menuService.showLearnerMenu();
    else this._userService.user!.logo = child.logo ?? null;
  }
}
