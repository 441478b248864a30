import { Injectable, inject } from '@angular/core';
import { UIRouter } from '@uirouter/core';
import { AppEvents } from '../events/app-events';
import { RequestService } from '../request/request-service';
import { PHONE_SHELL } from '../shell/phone-shell';
import { EducationalsService } from '../signin/educationals-service';
import { LoginService } from '../signin/login-service';
import { resetStoreAction, tellStore } from '../store/store-feed';
import { AuthService } from './auth-service';
import { ConfigService } from './config-service';
import { DemoModeService } from './demo-mode-service';
import { RestoreService } from './restore-service';
import { UserService } from './user-service';

/** Ends the session, and leaves nothing of the person behind. */
@Injectable({ providedIn: 'root' })
export class LogoutService {
  private readonly _authService = inject(AuthService);
  private readonly _userService = inject(UserService);
  private readonly _requestService = inject(RequestService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _loginService = inject(LoginService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _configService = inject(ConfigService);
  private readonly _restoreService = inject(RestoreService);
  private readonly _appEvents = inject(AppEvents);
  private readonly _router = inject(UIRouter);
  private readonly _shell = inject(PHONE_SHELL);

  /** Signs out; the login page follows unless the caller stays where it is. */
  async logout(stayHere = false): Promise<void> {
    const result = await this._authService.logOut();
    const redirect = result?.details?.redirect;
    if (redirect) {
      if (this._shell) this._shell.openInSystemBrowser(redirect);
      else location.assign(redirect);
      return;
    }
    this._appEvents.emit('logout.success', { userRoles: this._userService.userRoles });
    this.resetServices();
    if (stayHere) {
      this._restoreService.restore();
      return;
    }
    const { educationalIdStateParam: id, educationalCodeStateParam: code } = this._configService;
    await this._router.stateService.go('login', { ...(id ? { id } : {}), ...(code ? { code } : {}) });
  }

  resetServices(): void {
    this._educationalsService.deselectEducational();
    this._educationalsService.removeSchoolUrlFromLocalStorage();
    this._requestService.initValues(true);
    this._loginService.restoreService();
    this._userService.initValues(true);
    this._demoModeService.resetDemoMode();
    tellStore(resetStoreAction());
  }
}
