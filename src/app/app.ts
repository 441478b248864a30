/*
 * Draws the frame that stays while pages change, and decides from the router's current state, the
 * signed-in user and the screen's width which of header, menu and footer stand around the page.
 * The getters are read again at each check of the template and build on each other: no menu
 * without a header, and no header while the open page belongs to somebody else. The constructor
 * adds two router hooks: one notes whose page has opened, the other watches for a window that
 * becomes narrow.
 */
import { Component, inject } from '@angular/core';
import { UIRouter, UIView } from '@uirouter/angular';
import { AppEvents } from './core/events/app-events';
import { loadSurely } from './core/faults/load-surely';
import { RouteClassService } from './core/routing/route-class-service';
import { BlockedTransitionService } from './core/session/blocked-transition-service';
import { ConfigService } from './core/session/config-service';
import { BaseUser } from './core/session/user-models';
import { UserService } from './core/session/user-service';
import { untilRest } from './core/utilities/until-rest';
import { ChildChoice } from './screens/services/child-choice';
import { MenuService } from './screens/services/menu-service';
import { NoindexSvg } from './ui/icons/noindex-svg/noindex-svg';
import { BLoader } from './ui/layout/b-loader/b-loader';
import { ComingPart } from './ui/layout/coming-part';
import { DeviceService } from './ui/layout/device-service';
import { KeyboardDetect } from './ui/layout/keyboard-detect';
import { ScrollTop } from './ui/layout/scroll-top';
import { WindowWidth } from './ui/layout/window-width-service';
import { ModalDefault } from './ui/modals/modal-default/modal-default';

const header = () => loadSurely(() => import('./screens/header/s-header/s-header')).then((file) => file.SHeader);
const menu = () => loadSurely(() => import('./screens/menus/m-site/m-site')).then((file) => file.MSite);
const footer = async () => {
  // The footer's import does not start before this has resolved, unlike those of the header and
  // the menu.
  await untilRest();
  return (await loadSurely(() => import('./screens/footer/s-footer/s-footer'))).SFooter;
};

/** The frame around every page. */
@Component({
  selector: 'app-root',
  hostDirectives: [WindowWidth, KeyboardDetect],
  imports: [UIView, BLoader, ComingPart, NoindexSvg, ModalDefault, ScrollTop],
  template: `
    <noindex-svg />
    @if (hasHeader) {
      <coming-part [load]="header"><div class="header"></div></coming-part>
    }
    <modal-default class="noSwipe" />
    @if (hasMenu) {
      <coming-part [load]="menu" [inputs]="{ bindedEvents: menuService.events }" [attr.inert]="isTurning ? '' : null" />
    }
    @if (isPageLeftBehind) {
      <div class="between"><b-loader /></div>
    } @else {
      <ui-view scrollTop [attr.inert]="isTurning ? '' : null" (click)="bounceMenu($event.target)" />
    }
    @if (hasHeader) {
      <coming-part [load]="footer" />
    }
  `,
  styles: `
    .header {
      block-size: var(--header);
    }

    .between {
      display: grid;
      place-items: center;
      min-block-size: 100dvh;
    }

    /* Rests while the header turns to another child, and shows it unless she comes at once. */
    [inert],
    coming-part[inert] ::ng-deep > .m-site {
      opacity: 0.5;
      transition: opacity var(--quick) 150ms;
    }
  `,
})
export class App {
  protected readonly header = header;
  protected readonly menu = menu;
  protected readonly footer = footer;
  private readonly _router = inject(UIRouter);
  private readonly _appEvents = inject(AppEvents);
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _childChoice = inject(ChildChoice);
  private readonly _configService = inject(ConfigService);
  private readonly _deviceService = inject(DeviceService);
  protected readonly menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _userService = inject(UserService);
  /** Whose page is open; nobody's, before signing in. */
  private _pageOwner: BaseUser | null = null;

  constructor() {
    // The empty criteria match every transition. The owner is set only on success, so the old one
    // stands while a page is loading and isPageLeftBehind can tell that the user has changed.
    this._router.transitionService.onSuccess({}, (transition) => {
      this._pageOwner = transition.to().data?.isPublic ? null : this._userService.user;
    });
    this._redirectWhenNarrow();
  }

  /** A page goes with its person at once, however long the next one takes to open. */
  get isPageLeftBehind(): boolean {
    // Compares the objects themselves, not ids: a new user object counts as another person until
    // the next page has opened. Without an owner nothing is left behind, so a public page stays
    // while someone signs in.
    return !!this._pageOwner && this._pageOwner !== this._userService.user;
  }

  /** The pages before signing in stand alone, and so do those that ask for it. */
  get hasHeader(): boolean {
    const { isPublic, standsAlone } = this._router.globals.current.data ?? {};
    return this._userService.isUserInitialized && !this.isPageLeftBehind && !isPublic && !standsAlone;
  }

  /** The header turns to another child. On a phone the children stand in the page itself. */
  protected get isTurning(): boolean {
    return !!this._childChoice.coming && !this._deviceService.isMobileScreen();
  }

  /** Phones have the menu as a page. */
  get hasMenu(): boolean {
    const { rootStateName } = this._routeClassService;
    return (
      this.hasHeader &&
      !this._deviceService.isMobileScreen() &&
      !!this.menuService.menu &&
      !this._configService.isHideMenu.includes(rootStateName)
    );
  }

  /** A click on the bare page reminds of the menu that is parked at its edge. */
  bounceMenu(target: EventTarget | null): void {
    // Only the clicked element itself is tested, so a click on a button or text inside a container
    // does nothing.
    const isBare = target instanceof Element && target.matches('.container, .bounceActiveMenuItem');
    if (isBare) this.menuService.setEvents([this.menuService.eventsName.BOUNCE_ACTIVE_ITEM]);
  }

  /** Two pages have no form for a phone: whoever makes the window that narrow starts again at home. */
  private _redirectWhenNarrow(): void {
    // Starting from false makes a first signed-in page on a small screen count as narrowing too.
    let wasNarrow = false;
    const follow = () => {
      const isNarrow = this._deviceService.isMobileScreen();
      const hasNarrowed = isNarrow && !wasNarrow;
      // Stored whether or not a redirect follows, so only the step from wide to narrow counts: of
      // the sizes wide, narrow, narrow, the second alone can redirect. If work is held at that
      // moment, the chance passes until the window has been wide again.
      wasNarrow = isNarrow;
      if (hasNarrowed && !this._blockedTransitionService.holdsWork) this._redirectToHome();
    };
    // Public pages leave the hook in place. The first other page removes it, checks the width once
    // and then follows each resize event, so follow is registered a single time.
    const stop = this._router.transitionService.onSuccess({}, (transition) => {
      if (transition.to().data?.isPublic) return;
      stop();
      follow();
      this._appEvents.on('resize.getWindowSize', follow);
    });
  }

  private _redirectToHome(): void {
    const { rootStateName, fullStateName } = this._routeClassService;
    // Drops the last part of the name: 'student.assessment.grid' gives 'student.assessment' and is
    // sent home, while 'student.assessment' itself gives 'student' and stays.
    const parent = fullStateName.split('.').slice(0, -1).join('.');
    if (rootStateName === 'profiles' || parent === 'student.assessment') location.assign('/');
  }
}
