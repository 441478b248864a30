import { DestroyRef, Directive, DoCheck, inject } from '@angular/core';
import { TransitionService, UIRouterGlobals } from '@uirouter/angular';
import { AppEvents } from '../../../core/events/app-events';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { MenuItem, MenuLogo } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { MenuEvent } from '../../services/menu-config';
import { MenuService } from '../../services/menu-service';
import { MenuActions, windowSize } from './menu-actions';
import { MenuChain, nextTurn } from './menu-chain';
import { MenuDisplay } from './menu-display';
import { spaceItems } from './menu-geometry';

type Programme = Omit<MenuEvent, 'id'>;

/**
 * Compares the circle with what the page, the person and the window ask for, whenever one of them has changed and after
 * each of its own movements, and takes the next step towards it. So at rest they agree, whatever came before.
 */
@Directive()
export class MenuKeeper implements DoCheck {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _menuService = inject(MenuService);
  private readonly _menuChain = inject(MenuChain);
  private readonly _menuDisplay = inject(MenuDisplay);
  private readonly _menuActions = inject(MenuActions);
  private readonly _userService = inject(UserService);
  private _asked: unknown[] = [];
  private _isSettling = false;
  private _isGone = false;

  /** What the circle shows; it takes other items only while it is out of sight. */
  items: MenuItem[] = [];
  logo: MenuLogo | null = null;
  /** The items that the circle has taken can be reached, though they are still on their way. */
  onTaken?: () => void;

  constructor() {
    const stops = [
      inject(AppEvents).on('resize.getWindowSize', () => void this._settle()),
      inject(TransitionService).onError({}, () => void this._stayAfterRefusal()) as () => void,
    ];
    this._menuChain.onIdle = () => void this._settle();
    inject(DestroyRef).onDestroy(() => {
      this._isGone = true;
      stops.forEach((stop) => stop());
    });
  }

  ngDoCheck(): void {
    const { menu, logo, isCentred, isUnderWay } = this._menuService;
    const asked = [menu, logo, isCentred, isUnderWay, this._routeClassService.fullStateName];
    if (asked.every((value, index) => value === this._asked[index])) return;
    this._asked = asked;
    void this._settle();
  }

  private async _settle(): Promise<void> {
    if (this._isSettling) return;
    this._isSettling = true;
    await nextTurn();
    await this._menuChain.idle();
    this._isSettling = false;
    const programme = this._isGone ? null : this._nextProgramme();
    if (programme) this._menuChain.add(programme);
  }

  private _nextProgramme(): Programme | null {
    const { menu, logo, isCentred, isUnderWay, eventsName } = this._menuService;
    if (!menu) return null;
    const isParked = this._menuActions.activeItem >= 0;
    // Nobody sees the picture of a parked circle, and a person's first one joins the items that stand there already.
    const isFirst = !this.logo || this.logo === this._userService.user?.logo;
    if (isParked || (isFirst && menu === this.items)) this.logo = logo;
    const isOutdated = menu !== this.items || logo !== this.logo;
    if (!this._menuDisplay.isLaidOut || (isOutdated && !this.items.length)) return this._appear();
    if (isOutdated) return isParked ? this._leaveWindow(0.3) : { promises: [eventsName.MENU_HIDE] };
    if (isCentred) return isParked ? { promises: [eventsName.MENU_IN] } : null;
    if (!isParked || !(isUnderWay || this._menuActions.isAtPageItem())) return { promises: [eventsName.MENU_OUT] };
    if (this._menuActions.parkedIn === windowSize()) return null;
    const isTurned = window.innerHeight >= window.innerWidth !== this._menuActions.isPortrait;
    return isTurned ? this._leaveWindow(1) : { promises: [eventsName.MENU_TO] };
  }

  /** Lays out what is asked for: in the centre, or beyond the edge from where it comes to park. */
  private _appear(): Programme {
    const { isCentred, config, eventsName } = this._menuService;
    const takeItems = () => {
      this.items = this._menuService.menu ?? [];
      this.logo = this._menuService.logo;
      spaceItems(this.items.length, config);
      void nextTurn().then(() => this.onTaken?.());
    };
    return {
      promises: [eventsName.MENU_INIT, isCentred ? null : eventsName.MENU_OUT],
      params: [isCentred ? null : [config.MENU_FAST_ANIMATION, null, { isOut: true }]],
      actions: [takeItems],
    };
  }

  /** It leaves beyond the edge that it is parked at. */
  private _leaveWindow(seconds: number): Programme {
    const { MENU_TO, MENU_DEINIT } = this._menuService.eventsName;
    const place = this._menuActions.isPortrait ? { x: 0, y: window.innerHeight } : { x: -window.innerWidth, y: 0 };
    return { promises: [MENU_TO, MENU_DEINIT], params: [[seconds, place]] };
  }

  /** A page that has begun to leave comes back when the next one does not open after all. */
  private async _stayAfterRefusal(): Promise<void> {
    await nextTurn();
    if (!this._isGone && !this._globals.transition) this._routeClassService.isMenuIn = this._menuService.isCentred;
  }
}
