import { Component, DestroyRef, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { AppEvents } from '../../../core/events/app-events';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PageData } from '../../../core/routing/page-state';
import { PageTitle } from '../../../core/routing/page-title';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { ConfigService } from '../../../core/session/config-service';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { UserService } from '../../../core/session/user-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { MenuService } from '../../services/menu-service';
import { PrUser } from '../pr-user/pr-user';

const DEFAULT_COLORS = { from: '#8282c6', to: '#4996cd' };

/** The strip of coloured card at the top of a signed-in person's pages. */
@Component({
  selector: 's-header',
  imports: [I18nPipe, PrUser, SvgUse],
  templateUrl: './s-header.html',
  styleUrl: './s-header.scss',
})
export class SHeader {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _stateService = inject(StateService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _appEvents = inject(AppEvents);
  private readonly _configService = inject(ConfigService);
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _userService = inject(UserService);
  private readonly _menuService = inject(MenuService);
  private _root: string | null = null;
  protected readonly pageTitle = inject(PageTitle);

  /** The lower and the upper layer; the hidden one takes the next page's colours and is then shown. */
  protected currentColor = DEFAULT_COLORS;
  protected newColor = DEFAULT_COLORS;
  protected isFirstGradientVisible = true;

  constructor() {
    this._changeGradientsColor();
    const stop = this._appEvents.on('state.changeState', () => this._changeGradientsColor());
    inject(DestroyRef).onDestroy(() => {
      stop();
      this._colorPage(null);
    });
  }

  protected get isHome(): boolean {
    return this._configService.homeStates.includes(this._routeClassService.fullStateName);
  }

  /** Home is the person's own again, whoever they were looking at. */
  protected async goHome(): Promise<void> {
    if (!(await this._goTo('home'))) return;
    const user = this._userService.user;
    if (!user) return;
    if (this._roleFlagsService.isEmployee) this._userService.activeChild = null;
    user.activeStudent = null;
    this._menuService.showOwnMenu();
  }

  protected async moveToState(): Promise<void> {
    await this._goTo(this._page.parentState ?? 'home', this._page.parentStateParams);
  }

  private get _page(): PageData {
    return (this._globals.current.data as PageData | undefined) ?? {};
  }

  /** Whether the move has been made. */
  private async _goTo(state: string, params?: Record<string, unknown>): Promise<boolean> {
    if (this._blockedTransitionService.isTransitionBlocked) {
      this._blockedTransitionService.transitionLink = state;
      this._blockedTransitionService._showModal();
      return false;
    }
    this._appEvents.emit('hideModal', { isCancel: true, closeAllModals: true });
    try {
      await this._stateService.go(state, params);
      return true;
    } catch {
      return false;
    }
  }

  /** Pages of one feature share their colours, so only a move to another feature changes them. */
  private _changeGradientsColor(): void {
    if (this._root === this._routeClassService.rootStateName) return;
    this._root = this._routeClassService.rootStateName;
    const colors = this._page.headerGradientColors ?? DEFAULT_COLORS;
    if (this.isFirstGradientVisible) this.newColor = colors;
    else this.currentColor = colors;
    this.isFirstGradientVisible = !this.isFirstGradientVisible;
    this._colorPage(colors);
  }

  /** What lies on the page takes its colours from the same pair. */
  private _colorPage(colors: PageData['headerGradientColors'] | null): void {
    document.body.style.setProperty('--from', colors?.from ?? null);
    document.body.style.setProperty('--to', colors?.to ?? null);
  }
}
