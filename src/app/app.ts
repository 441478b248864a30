import { Component, inject } from '@angular/core';
import { UIRouter, UIView } from '@uirouter/angular';
import { deviceMarginConstants } from './core/constants';
import { AppEvents } from './core/events/app-events';
import { RouteClassService } from './core/routing/route-class-service';
import { AuthService } from './core/session/auth-service';
import { BlockedTransitionService } from './core/session/blocked-transition-service';
import { LogoutService } from './core/session/logout-service';
import { UserService } from './core/session/user-service';
import { PHONE_SHELL, onShellEvent } from './core/shell/phone-shell';
import { appStore } from './core/store/app-store';
import { setLocation, setParams } from './core/store/router-slice';
import { SHeader } from './screens/header/s-header/s-header';
import { MenuService } from './screens/services/menu-service';
import { NoindexSvg } from './ui/icons/noindex-svg/noindex-svg';
import { KeyboardDetect } from './ui/layout/keyboard-detect';
import { ScrollTop } from './ui/layout/scroll-top';
import { WindowWidth } from './ui/layout/window-width-service';
import { ModalDefault } from './ui/modals/modal-default/modal-default';

/** The frame around every page. */
@Component({
  selector: 'app-root',
  hostDirectives: [WindowWidth, KeyboardDetect],
  imports: [UIView, NoindexSvg, ModalDefault, SHeader, ScrollTop],
  template: `
    <noindex-svg />
    @if (hasHeader) {
      @defer (on immediate) {
        <s-header />
      }
    }
    <modal-default class="noSwipe" />
    <ui-view scrollTop (click)="bounceMenu($event.target)" />
  `,
})
export class App {
  private readonly _router = inject(UIRouter);
  private readonly _appEvents = inject(AppEvents);
  private readonly _authService = inject(AuthService);
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _logoutService = inject(LogoutService);
  private readonly _menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _userService = inject(UserService);
  private readonly _shell = inject(PHONE_SHELL);

  constructor() {
    this._router.transitionService.onSuccess({}, () => this.setRouterData());
    this._redirectWhenNarrow();
    this._addLogoutListeners();
  }

  /** The pages before signing in stand alone. */
  get hasHeader(): boolean {
    return this._userService.isUserInitialized && !this._router.globals.current.data?.isPublic;
  }

  /** Shows the store the address and the page's parameters. */
  setRouterData(): void {
    const { urlService, globals } = this._router;
    const search = Object.entries(urlService.search()).map(([key, value]) => `${key}=${value}`);
    appStore.dispatch(
      setLocation({ pathname: urlService.path(), search: search.length ? `?${search.join('&')}` : '' }),
    );
    const { '#': _hash, ...params } = globals.params;
    appStore.dispatch(setParams(params));
  }

  /** A click on the bare page reminds of the menu that is parked at its edge. */
  bounceMenu(target: EventTarget | null): void {
    const isBare = target instanceof Element && target.matches('.container, .bounceActiveMenuItem');
    if (isBare) this._menuService.setEvents([this._menuService.eventsName.BOUNCE_ACTIVE_ITEM]);
  }

  /** Two pages have no form for a phone: whoever makes the window that narrow starts again at home. */
  private _redirectWhenNarrow(): void {
    const isNarrow = () => window.innerWidth <= deviceMarginConstants.MOBILE_MARGIN;
    let wasNarrow = false;
    const follow = () => {
      const hasNarrowed = isNarrow() && !wasNarrow;
      wasNarrow = isNarrow();
      if (hasNarrowed && !this._blockedTransitionService.isTransitionBlocked) this._redirectToHome();
    };
    const stop = this._router.transitionService.onSuccess({}, () => {
      stop();
      follow();
      this._appEvents.on('resize.getWindowSize', follow);
    });
  }

  private _redirectToHome(): void {
    const { rootStateName, fullStateName } = this._routeClassService;
    const parent = fullStateName.split('.').slice(0, -1).join('.');
    if (rootStateName === 'profiles' || parent === 'student.assessment') location.assign('/');
  }

  /** Some schools want a phone that is put away to be signed out. */
  private _addLogoutListeners(): void {
    if (!this._shell) return;
    onShellEvent(this._shell.platformId === 'ios' ? 'resign' : 'pause', () => {
      const isWanted = this._userService.user?.miscellaneous.app?.logout_on_pause;
      if (isWanted && this._authService.isAuthenticated) this._logoutService.logout().catch(() => undefined);
    });
  }
}
