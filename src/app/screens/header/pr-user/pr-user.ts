import { Component, ElementRef, EnvironmentInjector, inject, runInInjectionContext, viewChild } from '@angular/core';
import { StateService, TransitionService, UIRouterGlobals } from '@uirouter/angular';
import { FEATURES, UserMenuEntry } from '../../../core/feature';
import { BLanguageSelect } from '../../../core/i18n/b-language-select/b-language-select';
import { I18nAroundPipe } from '../../../core/i18n/i18n-around-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { isMoving } from '../../../core/routing/last-move-wins';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { DemoModeService } from '../../../core/session/demo-mode-service';
import { LogoutService } from '../../../core/session/logout-service';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { UserService } from '../../../core/session/user-service';
import { PHONE_SHELL } from '../../../core/shell/phone-shell';
import { safeLink } from '../../../core/utilities/safe-url';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ClickOutside } from '../../../ui/layout/click-outside';
import { ModalParams } from '../../../ui/modals/modal-catalogue';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { MenuService } from '../../services/menu-service';
import { OwnViewService } from '../../services/own-view-service';

/** The signed-in person's corner of the header: a greeting that leads back to their own pages, and their own tools. */
@Component({
  selector: 'pr-user',
  imports: [BLanguageSelect, BPhoto, ClickOutside, I18nAroundPipe, I18nPipe, SvgUse],
  templateUrl: './pr-user.html',
  styleUrl: './pr-user.scss',
})
export class PrUser {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _features = inject(FEATURES, { optional: true }) ?? [];
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _injector = inject(EnvironmentInjector);
  private readonly _logoutService = inject(LogoutService);
  private readonly _menuService = inject(MenuService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _ownViewService = inject(OwnViewService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _transitionService = inject(TransitionService);
  private readonly _userService = inject(UserService);
  private readonly _shell = inject(PHONE_SHELL);
  protected readonly languageService = inject(LanguageService);
  protected readonly isDemoMode = inject(DemoModeService).isDemoMode;
  protected readonly homeAddress = inject(StateService).href('home');
  private readonly _settings = viewChild.required<ElementRef<HTMLElement>>('settings');
  protected isDropDownVisible = false;

  protected get user() {
    return this._userService.user!;
  }

  protected toggleDropDown(): void {
    this.isDropDownVisible = !this.isDropDownVisible;
  }

  protected closeDropdown(): void {
    this.isDropDownVisible = false;
  }

  /** Back to one's own view; at home there is one to leave only for staff who look at their child. */
  protected deleteActiveChild(): void {
    this._blockedTransitionService.leave(() => this._showOwnView());
  }

  private _showOwnView(): Promise<void> | void {
    this._modalDefaultService.closePageModals();
    const { isEmployee, isParent } = this._roleFlagsService;
    const isHome = this._routeClassService.fullStateName === 'home';
    if (this._routeClassService.rootStateName === 'student' || (isHome && isEmployee && isParent)) {
      return this._ownViewService.show();
    }
    if (!isHome) this._menuService.goHome();
  }

  protected showChangePasswordModal(): void {
    this.open('modal-change-password', 'LOGIN.CHANGE_PASSWORD');
  }

  /** What the features offer this person. */
  protected get entries(): UserMenuEntry[] {
    const all = this._features.flatMap(({ userMenu }) => userMenu ?? []);
    return runInInjectionContext(this._injector, () => all.filter(({ isShown }) => isShown?.() ?? true));
  }

  protected open(dialog: UserMenuEntry['dialog'], title: string): void {
    // What was pressed goes with the menu, so the dialog gives the focus back to the menu's button.
    this._settings().nativeElement.focus();
    this.closeDropdown();
    const params: ModalParams = { staysOnArrival: isMoving(this._globals) };
    this._transitionService.onSuccess({}, () => void (params.staysOnArrival = false), { invokeLimit: 1, priority: -1 });
    this._modalDefaultService.showModalWithTemplates(dialog, undefined, { title }, params);
  }

  /** The school's administration page takes the place of the client. */
  protected setup(): void {
    const { url, params } = this.user.miscellaneous.setup!;
    const address = safeLink(url);
    if (!address) return;
    if (this._shell?.platformId === 'ios') this._shell.openInAppBrowser(address);
    else this._post(address, params);
  }

  protected logout(): void {
    this.closeDropdown();
    // A sign-out that fails has been told, and leaves the person signed in.
    this._blockedTransitionService.leave(() => this._logoutService.logout(), 'session');
  }

  private _post(url: string, params: Record<string, string>): void {
    const form = document.createElement('form');
    form.method = 'post';
    form.action = url;
    for (const [name, value] of Object.entries(params ?? {})) {
      const field = Object.assign(document.createElement('input'), { type: 'hidden', name, value });
      form.append(field);
    }
    document.body.append(form);
    form.submit();
  }
}
