import { NgTemplateOutlet } from '@angular/common';
import { Component, OnChanges, SimpleChanges, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { MenuItem } from '../../../core/session/login-context';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { MenuEvent } from '../../services/menu-config';
import { MenuLinkType } from '../../services/menu-links';
import { MenuService } from '../../services/menu-service';
import { MenuItems, isForNewWindow } from '../menu-items';
import { doActions, nextTurn } from '../menu-steps';

/** The menu of phones, a plain list. Of a menu programme it does the actions only, for it does not move. */
@Component({
  selector: 'm-site-mobile',
  imports: [I18nPipe, NgTemplateOutlet, SvgUse],
  templateUrl: './m-site-mobile.html',
  styleUrl: './m-site-mobile.scss',
})
export class MSiteMobile implements OnChanges {
  private readonly _menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  protected readonly menuItems = inject(MenuItems);
  private _lastEventsId = 0;

  readonly bindedMenu = input<MenuItem[] | null>(null);
  readonly bindedEvents = input<MenuEvent | null>(null);
  protected menu: MenuItem[] = [];

  ngOnChanges(changes: SimpleChanges): void {
    const items = this.bindedMenu();
    if (changes['bindedMenu'] && items) {
      this.menu = this._menuService.updateMenuHrefs(items, this.getTypeHref(), this.menuItems.getNeededRoles()) ?? [];
    }
    const event = this.bindedEvents();
    // On a later turn, because the view that handed the programme over is still being drawn.
    if (changes['bindedEvents'] && event) void Promise.resolve().then(() => this._takeEvent(event));
  }

  getTypeHref(): MenuLinkType {
    return this._routeClassService.rootStateName === 'student' ? 'student' : 'home';
  }

  protected open(event: MouseEvent, item: MenuItem): void {
    if (isForNewWindow(event)) return;
    event.preventDefault();
    this.menuItems.open(item);
  }

  private async _takeEvent(event: MenuEvent): Promise<void> {
    if (this._menuService.events === event) this._menuService.clearEvents();
    if (event.id === this._lastEventsId) return;
    this._lastEventsId = event.id;
    for (const step of event.actions ?? []) {
      if (!step) continue;
      await nextTurn();
      doActions(step, {});
    }
  }
}
