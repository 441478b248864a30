import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/core';
import { MenuService } from '../../screens/services/menu-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { AppEvents } from '../events/app-events';
import { markTold } from '../faults/faults';
import { FcmTokenService } from '../push/fcm-token-service';
import { RequestService } from '../request/request-service';
import { RouteClassService } from '../routing/route-class-service';
import { AuthService } from '../session/auth-service';
import { ConfigService } from '../session/config-service';
import { DemoModeService } from '../session/demo-mode-service';
import { Resettable, RestoreService } from '../session/restore-service';
import { BaseUser } from '../session/user-models';
import { UserService } from '../session/user-service';
import { PHONE_SHELL } from '../shell/phone-shell';
import { resetStoreAction, tellStore } from '../store/store-feed';
import { HelpersService } from '../utilities/helpers-service';
import { EducationalRecord, EducationalsService } from './educationals-service';
import { LinkAccountService } from './link-account-service';
import { wholeNumber } from './school-address';

/** What the login page shows: the saved schools, a school to find, or a saved school to sign in to. */
export type LoginViewState = 'LIST_EDUCATIONALS' | 'ADD_SCHOOL' | 'LOGIN_TO_SCHOOL';

/** The reference with which an outside provider's account is linked at sign-in. */
export interface LinkAccountRecord {
  provider: string;
  reference?: string;
}

/** Holds the view of the login page, and signs in. */
@Injectable({ providedIn: 'root' })
export class LoginService implements Resettable {
  private readonly _stateService = inject(StateService);
  private readonly _appEvents = inject(AppEvents);
  private readonly _authService = inject(AuthService);
  private readonly _userService = inject(UserService);
  private readonly _requestService = inject(RequestService);
  private readonly _configService = inject(ConfigService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _fcmTokenService = inject(FcmTokenService);
  private readonly _helpersService = inject(HelpersService);
  private readonly _linkAccountService = inject(LinkAccountService);
  private readonly _menuService = inject(MenuService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _restoreService = inject(RestoreService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _phoneShell = inject(PHONE_SHELL);

  /** The single sign-on that is under way, with the server to return to unless it succeeds. */
  private _signOn: { serverBefore: string } | null = null;

  activeViewState: LoginViewState = 'ADD_SCHOOL';
  /** The school still has to be found by its code, where one is needed. */
  showSchoolCode = true;
  /** The next opening of the login page keeps the view, for a school that was chosen before. */
  skipRestoreService = false;

  constructor() {
    this._restoreService.register('loginService', this);
    this.initValues();
  }

  initValues(): void {
    this.showSchoolCode = true;
    this.skipRestoreService = false;
    this.initViewState();
  }

  get isEducationalsPresent(): boolean {
    return this._educationalsService.educationals.length > 0;
  }

  /** Calls go to the server that a link has named, so no form may be used. */
  get isSigningOn(): boolean {
    return !!this._signOn;
  }

  get schoolAddState(): boolean {
    return this.activeViewState === 'ADD_SCHOOL';
  }

  get loginToSchoolState(): boolean {
    return this.activeViewState === 'LOGIN_TO_SCHOOL';
  }

  get listEducationalState(): boolean {
    return this.activeViewState === 'LIST_EDUCATIONALS';
  }

  /** Nothing but a code tells which school is meant. */
  get isSchoolCodeNeeded(): boolean {
    const { isPhoneShellEnv, isMultiSchoolServer, isSchoolNamedByLink } = this._configService;
    return isPhoneShellEnv === true || (isMultiSchoolServer === true && !isSchoolNamedByLink);
  }

  initViewState(): void {
    this.activeViewState = this.isEducationalsPresent ? 'LIST_EDUCATIONALS' : 'ADD_SCHOOL';
  }

  setAddSchoolState(): void {
    this.activeViewState = 'ADD_SCHOOL';
  }

  setLoginToSchoolState(): void {
    this.activeViewState = 'LOGIN_TO_SCHOOL';
  }

  switchToSchoolAddState(): void {
    this._educationalsService.deselectEducational();
    this._appEvents.emit('login.clearCurrentUser', {});
    this.setAddSchoolState();
  }

  async switchToSelectedEducationalState(record: EducationalRecord): Promise<void> {
    this._endSignIn();
    if (await this._educationalsService.selectEducational(record)) this.setLoginToSchoolState();
  }

  goToSchoolCodeStep(): void {
    this._endSignIn();
    this.showSchoolCode = true;
  }

  goToLogin(): void {
    if (this._demoModeService.isDemoMode) this._demoModeService.resetDemoMode();
    // A sign-in that is still under way ends here too.
    this._restoreService.restore();
    this._educationalsService.deselectEducational();
    this._resetSchoolEnv();
    if (this._routeClassService.rootStateName !== 'login')
      void this._stateService.go('login', this._configService.schoolLink);
  }

  /** The sign-out's part: the first view, and no school. */
  restoreService(): void {
    this.initViewState();
    this._resetSchoolEnv();
  }

  /**
   * Before a page for strangers opens: whoever was signed in, at a school or in the demo, is forgotten, and so is the
   * server of theirs or of a link, which would otherwise get the next password that is typed.
   */
  leaveSession(keepsSchool = false): void {
    this._giveUpSignOn();
    this._forgetPerson();
    this._demoModeService.resetDemoMode();
    const hadSession = !!this._educationalsService.schoolUrl;
    this._educationalsService.removeSchoolUrlFromLocalStorage();
    // A saved school that was chosen for this opening has set its own.
    if (this.skipRestoreService || (keepsSchool && !hadSession)) return;
    this._educationalsService.deselectEducational();
    const server = this._configService.getSchoolServerUrl();
    if (this._requestService.APIUrl !== server) this._configService.schoolEnv = null;
    this._requestService.setUrlForMainApi(server, 'API URL for strangers');
  }

  /** A school's session, or a sign-in that is still under way, must not go on in the demo. */
  enterDemo(): void {
    if (this._demoModeService.isDemoMode) return;
    this.leaveSession();
    this._restoreService.restore();
    this._demoModeService.enableDemoMode();
  }

  /** What every sign-in tells about the client and the device it runs on. */
  getLoginParamsModel(): Record<string, unknown> {
    const fcmToken = this._fcmTokenService.getFCMToken();
    const device = this._phoneShell?.device;
    return {
      from_app: this._configService.isPhoneShellEnv === true,
      ui_info: this._helpersService.getUIInfo(2),
      fcm_token_old: this._fcmTokenService.getLastFCMToken() ?? 'none',
      ...(fcmToken && { fcm_token: fcmToken }),
      ...(device?.available &&
        device.uuid && {
          device: {
            uuid: device.uuid,
            ...(device.platform && { platform: device.platform }),
            ...(device.version && { platform_version: device.version }),
            ...(device.manufacturer && { manufacturer: device.manufacturer }),
            ...(device.model && { model: device.model }),
          },
        }),
    };
  }

  async signIn(
    username: string,
    password: string,
    schoolId?: string | number | null,
    schoolUrl?: string,
    linkAccount?: LinkAccountRecord,
  ): Promise<BaseUser> {
    const establishmentId = wholeNumber(schoolId);
    if (establishmentId === null && !this._demoModeService.isDemoMode) console.warn('Signing in without a school id');
    const params = {
      ...this.getLoginParamsModel(),
      username,
      password,
      establishment_id: establishmentId,
      ...(linkAccount && { link_account: linkAccount }),
    };
    return this._openSession(schoolUrl, async () => {
      const token = await this._authService.signIn(params);
      if (this._demoModeService.isDemoMode) this._demoModeService.setDemoModeUser(username);
      return token;
    });
  }

  /** Signs in with the token that an identity provider has given. */
  async signInIDP(params: Record<string, unknown>, schoolUrl: string): Promise<BaseUser> {
    const signOn = (this._signOn = { serverBefore: this._requestService.APIUrl });
    this._requestService.setUrlForMainApi(schoolUrl, 'API URL from single sign-on');
    try {
      const user = await this._openSession(schoolUrl, () =>
        this._authService.signInIDP({ ...this.getLoginParamsModel(), ...params }),
      );
      if (this._signOn === signOn) this._signOn = null;
      return user;
    } catch (failure) {
      if (this._signOn === signOn) this._giveUpSignOn();
      throw failure;
    }
  }

  /** Where a user who has just signed in goes. */
  goHome(): Promise<unknown> {
    this._menuService.setActiveMenuToStorage('mainMenu');
    // A phone's Back key would otherwise lead to the sign-in page, which ends the session.
    const location = this._routeClassService.rootStateName === 'login' ? 'replace' : true;
    return this._stateService.go('home', {}, { location });
  }

  private async _openSession(schoolUrl: string | undefined, signIn: () => Promise<string>): Promise<BaseUser> {
    // The account data of somebody still signed in would be taken for the new user's.
    this._forgetPerson();
    const server = this._requestService.APIUrl;
    const token = await signIn();
    if (!token) {
      void this._notificationService.showErrorNotification({});
      throw markTold(new Error('The sign-in gave no token'));
    }
    this._linkAccountService.forgetReference();
    this._requestService.authtoken = token;
    this._educationalsService.saveSchoolUrlToLocalStorage(schoolUrl);
    try {
      return await this._userService.getAccountData();
    } catch (failure) {
      if (this._requestService.authtoken === token) this._educationalsService.removeSchoolUrlFromLocalStorage();
      this._authService.giveUp(server, token);
      throw failure;
    }
  }

  /** Its replies, should they still come, are not taken. */
  private _giveUpSignOn(): void {
    if (!this._signOn) return;
    this._requestService.initValues(true);
    this._requestService.setUrlForMainApi(this._signOn.serverBefore, 'API URL before a single sign-on');
    this._signOn = null;
  }

  /** One that is still under way: its token must not reach the server of the school that is chosen next. */
  private _endSignIn(): void {
    this._restoreService.restore(true);
  }

  private _forgetPerson(): void {
    const hasToken = this._authService.isAuthenticated || !!this._requestService.authtoken;
    if (!hasToken && !this._userService.isUserInitialized) return;
    this._modalDefaultService.closeAllModals();
    this._restoreService.restore(true);
    tellStore(resetStoreAction());
  }

  /** A server of one school keeps its name on the page; elsewhere the next school is still to be chosen. */
  private _resetSchoolEnv(): void {
    if (this.isSchoolCodeNeeded) this._configService.schoolEnv = null;
  }
}
