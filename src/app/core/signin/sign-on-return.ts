import { Injectable, inject } from '@angular/core';
import { RawParams, TargetState, Transition } from '@uirouter/core';
import { buildMenuStateLinks } from '../../screens/services/menu-links';
import { MenuService } from '../../screens/services/menu-service';
import { reportFault } from '../faults/faults';
import { FcmTokenService } from '../push/fcm-token-service';
import { PageStates } from '../routing/page-states';
import { AuthService } from '../session/auth-service';
import type { Role } from '../session/login-context';
import type { BaseUser } from '../session/user-models';
import { cleanTarget } from './clean-address';
import { EducationalsService } from './educationals-service';
import { LoginService } from './login-service';
import { wholeNumber } from './school-address';
import { SignOnServers } from './sign-on-servers';

/** The way back from an identity provider. Few come by it, so the login page does without. */
@Injectable({ providedIn: 'root' })
export class SignOnReturn {
  private readonly _authService = inject(AuthService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _fcmTokenService = inject(FcmTokenService);
  private readonly _loginService = inject(LoginService);
  private readonly _menuService = inject(MenuService);
  private readonly _pageStates = inject(PageStates);
  private readonly _signOnServers = inject(SignOnServers);

  /** Signs in with what the identity provider has sent along; gives the page to open, or nothing when that failed. */
  async finish(transition: Transition): Promise<TargetState | undefined> {
    const params = transition.params();
    const server: string = params['server_url'] || `https://${params['server']}/api/`;
    const schoolId = wholeNumber(params['establishment_id']);
    let user: BaseUser;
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
      user = await this._loginService.signInIDP(signOn, server);
      const school = { server, school_id: user.establishmentId };
      // A saved school is never asked about again, so one that only a link has named is not saved.
      if (isKnown)
        await this._educationalsService.saveEducational({ schoolCodeDetails: { school }, userData: user._local });
    } catch (failure) {
      reportFault(failure);
      return undefined;
    }
    this._menuService.setActiveMenuToStorage('mainMenu');
    this._pageStates.registerAll();
    const named = params['route_to'] && transition.router.stateRegistry.get(params['route_to']);
    const page = named?.abstract ? firstPageOf(named.name, user.data.types) : named?.name;
    const target = page
      ? cleanTarget(transition, page, readParams(params['route_to_params']))
      : cleanTarget(transition, 'home');
    // The person before may have been on that very page.
    return target.withOptions({ reload: true, reloadState: transition.router.stateRegistry.root() });
  }
}

/** The page that stands for a feature as a whole, as "homework.list" for "homework". */
function firstPageOf(feature: string, roles: readonly Role[]): string | undefined {
  const { home } = buildMenuStateLinks(roles, {});
  return home[feature] ?? Object.values(home).find((page) => page.startsWith(`${feature}.`));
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
