import { NgTemplateOutlet } from '@angular/common';
import { Component, DestroyRef, ElementRef, NgZone, OnChanges, inject, input } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { LanguageService } from '../../../core/i18n/language-service';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { MenuItem } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { MenuEvent } from '../../services/menu-config';
import { MenuService } from '../../services/menu-service';
import { MenuItems, isForNewWindow } from '../menu-items';
import { MenuActions } from './menu-actions';
import { MenuChain } from './menu-chain';
import { MenuDisplay } from './menu-display';
import { captionPlace, discSize } from './menu-geometry';
import { MenuKeeper } from './menu-keeper';
import { onSwipeRight } from './swipe';

/**
 * The menu of wide windows: a circle of items around the school's crest or a learner's photo. It stands in the centre
 * at home, and is parked at the window's edge while a page is open.
 */
@Component({
  selector: 'm-site',
  imports: [Busy, NgTemplateOutlet, SvgUse],
  templateUrl: './m-site.html',
  styleUrl: './m-site.scss',
  hostDirectives: [MenuActions, MenuDisplay, MenuChain, MenuKeeper],
  host: { class: 'm-site', role: 'navigation', '[attr.aria-label]': 'label', '[class._parked]': 'isParked' },
})
export class MSite implements OnChanges {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _stateService = inject(StateService);
  private readonly _languageService = inject(LanguageService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _userService = inject(UserService);
  private readonly _menuService = inject(MenuService);
  private readonly _menuActions = inject(MenuActions);
  private readonly _menuChain = inject(MenuChain);
  private readonly _menuKeeper = inject(MenuKeeper);
  protected readonly menuItems = inject(MenuItems);
  private _hasKeyboardFocus = false;

  readonly bindedEvents = input<MenuEvent | null>(null);

  constructor() {
    const zone = inject(NgZone);
    this._menuKeeper.onTaken = () => this._restoreFocus();
    const stop = zone.runOutsideAngular(() => onSwipeRight(document.body, () => zone.run(() => this._leaveBySwipe())));
    inject(DestroyRef).onDestroy(stop);
  }

  ngOnChanges(): void {
    const event = this.bindedEvents();
    // On a later turn, because the view that handed the programme over is still being drawn.
    if (event) void Promise.resolve().then(() => this._menuChain.take(event));
  }

  protected get menu(): MenuItem[] {
    return this._menuKeeper.items;
  }

  protected get logo(): string | undefined {
    return this._menuKeeper.logo?.path;
  }

  protected get label(): string {
    return this._languageService.translate('HOME.MAIN_MENU');
  }

  protected get isParked(): boolean {
    return this._menuActions.activeItem >= 0;
  }

  /** It shows the way back, until the menu has arrived in the centre. */
  protected isCurrent(index: number): boolean {
    return this._menuActions.currentItem === index;
  }

  protected isActive(index: number): boolean {
    return this._menuActions.activeItem === index;
  }

  /** A photo fills the centre; a crest keeps its shape. */
  protected isSetCoverSize(): boolean {
    const { user } = this._userService;
    return !!user?.activeChild || this._menuKeeper.logo !== user?.logo;
  }

  protected get discSize(): number {
    return discSize(this._menuService.config);
  }

  protected captionPlace(index: number) {
    return captionPlace(index, this._menuService.config);
  }

  /** Where every item of a parked menu leads, also in a window of its own. */
  protected get homeAddress(): string {
    return this._stateService.href(this._homeState)!;
  }

  protected press(event: MouseEvent, item: MenuItem): void {
    if (this.isParked) {
      this.open(event, item);
      return;
    }
    this._hasKeyboardFocus = item.isButton === true && event.detail === 0;
    this.menuItems.press(item);
  }

  /** In the centre an item opens its page; parked, any of them leads back. */
  protected open(event: MouseEvent, item: MenuItem): void {
    if (!this.isParked && !this.menuItems.pageOf(item)) return;
    if (isForNewWindow(event)) return;
    event.preventDefault();
    if (this.isParked) {
      this._menuService.goHome();
      return;
    }
    // Items that are on their way out belong to somebody else's pages.
    if (!this._menuService.mobileMenu?.includes(item)) return;
    this._menuService.setEvents([this._menuService.eventsName.MENU_OUT], [[null, event.currentTarget]]);
    this.menuItems.open(item);
  }

  private get _homeState(): string {
    return this._routeClassService.rootStateName === 'student' ? 'student' : 'home';
  }

  /** Whoever has turned the menu by keyboard goes on from the first of the new items. */
  private _restoreFocus(): void {
    if (this._hasKeyboardFocus) this._element.querySelector<HTMLElement>('.m-site__item > :first-child')?.focus();
    this._hasKeyboardFocus = false;
  }

  private _leaveBySwipe(): void {
    if (this.isParked) this._menuService.goHome();
  }
}
