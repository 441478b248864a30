import { Injectable, inject } from '@angular/core';
import { RawParams, TargetState, Transition } from '@uirouter/core';
import { MenuService } from '../../screens/services/menu-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { reportFault } from '../faults/faults';
import { FcmTokenService } from '../push/fcm-token-service';
import { PageStates } from '../routing/page-states';
import { AuthService } from '../session/auth-service';
import { cleanTarget, withoutParams } from './clean-address';
import { EducationalsService } from './educationals-service';
import { LoginService } from './login-service';
import { wholeNumber } from './school-address';
import { SchoolLinkService } from './school-link-service';
import { SignOnServers } from './sign-on-servers';

/** What the address of the login page carries once: it is read, and leaves the address. */
export const ONE_TIME_PARAMS = [
  'reset',
  'error',
  'idp_token',
  'server',
  'server_url',
  'establishment_id',
  'route_to',
  'route_to_params',
] as const;

/** What comes before the login page: messages, the end of a single sign-on, and the school to sign in to. */
@Injectable({ providedIn: 'root' })
export class LoginArrivalService {
  private readonly _authService = inject(AuthService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _fcmTokenService = inject(FcmTokenService);
  private readonly _loginService = inject(LoginService);
  private readonly _menuService = inject(MenuService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _pageStates = inject(PageStates);
  private readonly _schoolLinkService = inject(SchoolLinkService);
  private readonly _signOnServers = inject(SignOnServers);

  /** Gives another page to go to, or nothing when the login page may open. */
  async arrive(transition: Transition): Promise<TargetState | undefined> {
    this._loginService.leaveSession();
    const params = transition.params();
    if (ONE_TIME_PARAMS.some((name) => params[name] != null)) {
      const clean = withoutParams(transition, ONE_TIME_PARAMS);
      if (params['error']) this._tell(params['error']);
      return (params['idp_token'] && (await this._finishSignOn(transition, params))) || clean;
    }
    const { id, code } = params;
    return (await this._schoolLinkService.findSchool({ id, code })) ? undefined : cleanTarget(transition, 'login');
  }

  /** Signs in with what the identity provider has sent along; gives the page to open, or nothing when that failed. */
  private async _finishSignOn(transition: Transition, params: RawParams): Promise<TargetState | undefined> {
    const server: string = params['server_url'] || `https://${params['server']}/api/`;
    const schoolId = wholeNumber(params['establishment_id']);
    try {
      const origin = this._educationalsService.checkServer(server);
      const isKnown = this._signOnServers.isKnown(origin);
      this._signOnServers.end();
      if (!isKnown && !(await this._signOnServers.isTrusted(origin))) return undefined;
      const hasScreenLock = await this._authService.getPinCheckPromise();
      // The question may have outlasted its move, and another page would then stand with this server behind it.
      if (!transition.isActive()) return undefined;
      const signOn = {
        token: params['idp_token'],
        fcm_token: this._fcmTokenService.getFCMToken() ?? '',
        ...(hasScreenLock !== null && { device_passcode_enabled: hasScreenLock }),
        ...(schoolId && { establishment_id: schoolId }),
      };
      const user = await this._loginService.signInIDP(signOn, server);
      const school = { server, school_id: user.establishmentId };
      // A saved school is never asked about again, so one that only a link has named is not saved.
      if (isKnown)
        await this._educationalsService.saveEducational({ schoolCodeDetails: { school }, userData: user._local });
    } catch (failure) {
      reportFault(failure);
      return undefined;
    }
    this._menuService.setActiveMenuToStorage('mainMenu');
    const state = params['route_to'];
    this._pageStates.registerAll();
    const isPage = !!state && !!transition.router.stateRegistry.get(state);
    const target = isPage
      ? cleanTarget(transition, state, readParams(params['route_to_params']))
      : cleanTarget(transition, 'home');
    // The person before may have been on that very page.
    return target.withOptions({ reload: true, reloadState: transition.router.stateRegistry.root() });
  }

  private _tell(message: string): void {
    void this._notificationService.showErrorNotification({
      text: 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE',
      params: { ERROR_MESSAGE: message },
    });
  }
}

/** Parameters of a page as JSON text, encoded once more or not. */
function readParams(text: string | null | undefined): RawParams {
  for (const read of [decodeURIComponent, String]) {
    try {
      const params: unknown = JSON.parse(read(text ?? ''));
      if (typeof params === 'object' && params) return params as RawParams;
    } catch {
      // The other reading may fit.
    }
  }
  return {};
}
