import { Injectable, inject } from '@angular/core';
import { UIRouter } from '@uirouter/core';
import { PHONE_SHELL } from '../shell/phone-shell';
import { LinkAccountService } from '../signin/link-account-service';
import { LoginService } from '../signin/login-service';
import { safeLink } from '../utilities/safe-url';
import { LanguageService } from '../i18n/language-service';
import { AuthService } from './auth-service';
import { ConfigService } from './config-service';
import { coverPage } from './page-cover';
import { SessionRenewal } from './session-renewal';

/** Ends the session, and leaves nothing of the person behind. */
@Injectable({ providedIn: 'root' })
export class LogoutService {
  private readonly _authService = inject(AuthService);
  private readonly _linkAccountService = inject(LinkAccountService);
  private readonly _loginService = inject(LoginService);
  private readonly _languageService = inject(LanguageService);
  private readonly _configService = inject(ConfigService);
  private readonly _router = inject(UIRouter);
  private readonly _sessionRenewal = inject(SessionRenewal);
  private readonly _shell = inject(PHONE_SHELL);

  /** Signs out; the login page follows unless the caller stays where it is. */
  async logout(stayHere = false): Promise<void> {
    // A phone that is put away while its user signs in again has no session left to end.
    const hasEnded = this._sessionRenewal.isOpen;
    const result = hasEnded ? undefined : await (stayHere ? this._authService.logOut() : this._logOutCovered());
    // Whoever stays is on the way to link an account.
    if (!stayHere) this._linkAccountService.forgetReference();
    this.resetServices();
    const redirect = safeLink(result?.details?.redirect);
    if (redirect?.startsWith('http')) {
      if (!this._shell) return this._leaveFor(redirect);
      this._shell.openInSystemBrowser(redirect);
    }
    if (!stayHere) await this.openLogin();
  }

  resetServices(): void {
    this._loginService.leaveSession();
    this._loginService.restoreService();
  }

  /** A slow school leaves the account neither in view nor in use. If it refuses, the page is there as it was. */
  private async _logOutCovered(): ReturnType<AuthService['logOut']> {
    const { uncover } = coverPage(this._languageService.translate('LOGIN.LOGOUT'));
    return this._authService.logOut().finally(uncover);
  }

  private _leaveFor(address: string): void {
    // The browser's Back can bring the client back as it was left.
    const { uncover } = coverPage(this._languageService.translate('LOGIN.LOGOUT'));
    window.addEventListener('pageshow', () => void this.openLogin().finally(uncover), { once: true });
    location.assign(address);
  }

  async openLogin(): Promise<void> {
    await this._router.stateService.go('login', this._configService.schoolLink);
  }
}
