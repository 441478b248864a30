import { Injectable, Injector, inject } from '@angular/core';
import { TargetState, Transition } from '@uirouter/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { loadSurely } from '../faults/load-surely';
import { ConfigService } from '../session/config-service';
import { cleanTarget, withoutParams } from './clean-address';
import { LoginService } from './login-service';
import { SchoolLinkService } from './school-link-service';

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
  private readonly _configService = inject(ConfigService);
  private readonly _injector = inject(Injector);
  private readonly _loginService = inject(LoginService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _schoolLinkService = inject(SchoolLinkService);

  /** Gives another page to go to, or nothing when the login page may open. */
  async arrive(transition: Transition): Promise<TargetState | undefined> {
    this._loginService.leaveSession();
    const params = transition.params();
    const { id, code } = params;
    if (ONE_TIME_PARAMS.some((name) => params[name] != null)) {
      // The end of a single sign-on may name no school, and the one that its link has named is still meant.
      const clean = withoutParams(transition, ONE_TIME_PARAMS, id || code ? {} : this._configService.schoolLink);
      // A blank may come as a plus sign.
      if (params['error']) this._tell(String(params['error']).replaceAll('+', ' '));
      return (params['idp_token'] && (await this._finishSignOn(transition))) || clean;
    }
    return (await this._schoolLinkService.findSchool({ id, code })) ? undefined : cleanTarget(transition, 'login');
  }

  private async _finishSignOn(transition: Transition): Promise<TargetState | undefined> {
    const { SignOnReturn } = await loadSurely(() => import('./sign-on-return'));
    return this._injector.get(SignOnReturn).finish(transition);
  }

  private _tell(message: string): void {
    void this._notificationService.showErrorNotification({
      text: 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE',
      params: { ERROR_MESSAGE: message },
    });
  }
}
