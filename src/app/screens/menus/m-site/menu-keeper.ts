import { DestroyRef, Directive, inject } from '@angular/core';
import { TransitionService, UIRouterGlobals } from '@uirouter/angular';
import { AppEvents } from '../../../core/events/app-events';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { ConfigService } from '../../../core/session/config-service';
import { MenuService } from '../../services/menu-service';
import { nextTurn } from '../menu-steps';
import { MenuActions, windowSize } from './menu-actions';
import { MenuChain } from './menu-chain';
import { MenuDisplay } from './menu-display';

/** Keeps the circle where the page and the window want it, also after moves that no programme goes with. */
@Directive()
export class MenuKeeper {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _configService = inject(ConfigService);
  private readonly _menuService = inject(MenuService);
  private readonly _menuChain = inject(MenuChain);
  private readonly _menuDisplay = inject(MenuDisplay);
  private readonly _menuActions = inject(MenuActions);
  private _isSettling = false;
  private _isGone = false;

  constructor() {
    const appEvents = inject(AppEvents);
    const stops = [
      appEvents.on('closeMenu', () => this._comeBack()),
      appEvents.on('resize.getWindowSize', () => void this.settle()),
      appEvents.on('state.changeState', () => void this.settle()),
      inject(TransitionService).onError({}, () => void this._stayAfterRefusal()) as () => void,
    ];
    this._menuChain.onIdle = () => void this.settle();
    inject(DestroyRef).onDestroy(() => {
      this._isGone = true;
      stops.forEach((stop) => stop());
    });
  }

  private get _isPageCentred(): boolean {
    return this._configService.isMenuCenterStates.includes(this._routeClassService.fullStateName);
  }

  /** Puts right what no programme has: new items, a page reached by the browser's own buttons, another window size. */
  async settle(): Promise<void> {
    if (this._isSettling) return;
    this._isSettling = true;
    await nextTurn();
    await this._menuChain.idle();
    this._isSettling = false;
    if (this._isGone) return;
    const { MENU_IN, MENU_OUT } = this._menuService.eventsName;
    const isParked = this._menuActions.activeItem >= 0;
    if (!this._menuDisplay.isLaidOut) this._menuService.handleInitializeMenu();
    else if (this._routeClassService.isMenuIn) {
      if (isParked) this._menuChain.add({ promises: [MENU_IN] });
    } else if (!isParked || !this._menuActions.isAtPageItem()) this._menuChain.add({ promises: [MENU_OUT] });
    else if (this._menuActions.parkedIn !== windowSize()) this._followWindow();
  }

  private _comeBack(): void {
    if (this._blockedTransitionService.isTransitionBlocked) return;
    this._routeClassService.isMenuIn = true;
    this._menuService.setEvents([this._menuService.eventsName.MENU_IN, null], undefined, [
      null,
      () => this._menuService.showLearnerPanel(true),
    ]);
  }

  /** The menu leaves with the tap, and comes back when the page does not open after all. */
  private async _stayAfterRefusal(): Promise<void> {
    await nextTurn();
    if (this._isGone || this._globals.transition) return;
    this._routeClassService.isMenuIn = this._isPageCentred;
    void this.settle();
  }

  private _followWindow(): void {
    const { innerWidth, innerHeight } = window;
    const isPortrait = innerHeight > innerWidth;
    if (isPortrait === this._menuActions.isPortrait) {
      this._menuService.handleMenuTo();
      return;
    }
    // It leaves beyond the edge that it was parked at, and comes to the other one.
    this._menuService.handleMenuTo(1, isPortrait ? { x: -innerWidth, y: 0 } : { x: 0, y: innerHeight });
    this._menuService.handleDeinitializeMenu();
    this._menuService.handleInitializeMenu();
  }
}
