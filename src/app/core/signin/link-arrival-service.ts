import { Injectable, inject } from '@angular/core';
import { TargetState, Transition } from '@uirouter/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { reportFault } from '../faults/faults';
import { RequestService } from '../request/request-service';
import { AuthService } from '../session/auth-service';
import { AuthTokenService } from '../session/auth-token-service';
import { ConfigService } from '../session/config-service';
import { LogoutService } from '../session/logout-service';
import { sameId } from '../utilities/same-id';
import { cleanTarget, withoutParams } from './clean-address';
import { EducationalsService } from './educationals-service';
import { LinkAccountService } from './link-account-service';
import { LoginService } from './login-service';
import { SchoolLinkService } from './school-link-service';
import { SignOnServers } from './sign-on-servers';

/** What comes before the pages that links in e-mails and of other providers lead to. */
@Injectable({ providedIn: 'root' })
export class LinkArrivalService {
  private readonly _authService = inject(AuthService);
  private readonly _authTokenService = inject(AuthTokenService);
  private readonly _configService = inject(ConfigService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _linkAccountService = inject(LinkAccountService);
  private readonly _loginService = inject(LoginService);
  private readonly _logoutService = inject(LogoutService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _requestService = inject(RequestService);
  private readonly _schoolLinkService = inject(SchoolLinkService);
  private readonly _signOnServers = inject(SignOnServers);

  async arriveAtReset(transition: Transition): Promise<TargetState | undefined> {
    // The login page has found the school whose password is to be reset.
    this._loginService.leaveSession(transition.from().name === 'login');
    const { id, code } = transition.params();
    // It stays as the login page has found it, with the link that the way back needs.
    if (!code && sameId(id, this._configService.schoolEnv?.id)) return undefined;
    return (await this._schoolLinkService.findSchool({ id, code })) ? undefined : cleanTarget(transition, 'login');
  }

  async arriveAtLinkAccount(transition: Transition): Promise<TargetState | undefined> {
    const { issuer = null, token } = transition.params();
    if (token != null) {
      this._linkAccountService.keepReference(issuer, token);
      return withoutParams(transition, ['token']);
    }
    if (!this._linkAccountService.referenceFor(issuer)) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.LINK_USED' });
      // Back leads here after the linking, which must not cost the new session.
      return cleanTarget(transition, this._authService.isAuthenticated ? 'home' : 'login');
    }
    try {
      await this._signOut();
      this._loginService.leaveSession();
      const { school } = await this._linkAccountService.getFromThirdPartyIdentifier(issuer ?? undefined);
      const origin = this._educationalsService.checkServer(school?.server);
      const isTrusted = this._signOnServers.isKnown(origin) || (await this._signOnServers.isTrusted(origin));
      // Another page may have been opened meanwhile, and would then stand with this server behind it.
      if (!transition.isActive()) return undefined;
      if (!isTrusted) {
        this._linkAccountService.forgetReference();
        return cleanTarget(transition, 'login');
      }
      this._requestService.setUrlForMainApi(school.server, 'API URL from account linking');
      const details = await this._educationalsService.getSchoolDetails({ establishment_id: school.school_id });
      // Without its details the school can still be signed in to by its id.
      if (!details && transition.isActive()) this._configService.schoolEnv = { id: school.school_id ?? '', name: '' };
      return undefined;
    } catch (failure) {
      reportFault(failure);
      this._linkAccountService.forgetReference();
      return cleanTarget(transition, 'login');
    }
  }

  /** Also ends a session that a reload has kept and nobody has used since. */
  private async _signOut(): Promise<void> {
    if (!this._authService.isAuthenticated) return;
    this._requestService.authtoken ??= this._authTokenService.getToken() ?? null;
    await this._logoutService.logout(true);
  }
}
