import { NgTemplateOutlet } from '@angular/common';
import { Component, OnChanges, SimpleChanges, inject, input } from '@angular/core';
import { AnchorUISref, StateService, UISref } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PageData } from '../../../core/routing/page-state';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { MenuItem, Role } from '../../../core/session/login-context';
import { StatusService } from '../../../core/session/status-service';
import { UserService } from '../../../core/session/user-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { menuBadge } from '../../services/menu-badges';
import { MenuEvent } from '../../services/menu-config';
import { MenuLinkType } from '../../services/menu-links';
import { MenuName, MenuService } from '../../services/menu-service';

/** The menu as a plain list. Of a menu programme it runs the actions only, for it does not move. */
@Component({
  selector: 'm-site-mobile',
  imports: [AnchorUISref, I18nPipe, NgTemplateOutlet, SvgUse, UISref],
  templateUrl: './m-site-mobile.html',
  styleUrl: './m-site-mobile.scss',
})
export class MSiteMobile implements OnChanges {
  private readonly _menuService = inject(MenuService);
  private readonly _userService = inject(UserService);
  private readonly _statusService = inject(StatusService);
  private readonly _stateService = inject(StateService);
  private readonly _routeClassService = inject(RouteClassService);
  private _lastEventsId = 0;

  readonly bindedMenu = input<MenuItem[] | null>(null);
  readonly bindedEvents = input<MenuEvent | null>(null);
  protected menu: MenuItem[] = [];

  ngOnChanges(changes: SimpleChanges): void {
    const menu = this.bindedMenu();
    if (changes['bindedMenu'] && menu) {
      const items = this._menuService.updateMenuHrefs(menu, this.getTypeHref(), this.getNeededRoles()) ?? [];
      // The circle begins with the way to its other half; a list ends with it.
      this.menu = items[0]?.id === 'submenu' ? [...items.slice(1), items[0]] : items;
    }
    const event = this.bindedEvents();
    // On a later turn, because the view that handed the programme over is still being drawn.
    if (changes['bindedEvents'] && event) void Promise.resolve().then(() => this._takeEvent(event));
  }

  getTypeHref(): MenuLinkType {
    return this._routeClassService.rootStateName === 'student' ? 'student' : 'home';
  }

  /** Staff see a child's pages as a parent does. */
  getNeededRoles(): Role[] | undefined {
    return (this._userService.user?.activeChildIndex ?? -1) >= 0 ? ['parent'] : undefined;
  }

  /** What the item's page declares; nothing for an item whose page the client does not have. */
  protected pageOf(item: MenuItem): PageData | null {
    if (!item.sref || item.sref === 'home' || item.sref === 'student') return null;
    const state = this._stateService.get(item.sref);
    return state && ((state.data as PageData | undefined) ?? {});
  }

  protected badgeOf(item: MenuItem): number {
    return menuBadge(item.id, this._statusService.status);
  }

  protected press(button: MenuItem): void {
    const user = this._userService.user;
    const menuName: MenuName = user?.activeStudent || user?.activeChild ? 'learner_menu' : 'personal_menu';
    button.onClick!(menuName);
  }

  private async _takeEvent(event: MenuEvent): Promise<void> {
    if (this._menuService.events === event) this._menuService.clearEvents();
    if (event.id === this._lastEventsId) return;
    this._lastEventsId = event.id;
    for (const step of event.actions ?? []) {
      if (!step) continue;
      await new Promise((resolve) => setTimeout(resolve));
      for (const action of [step].flat()) {
        if (typeof action === 'function') action();
      }
    }
  }
}
