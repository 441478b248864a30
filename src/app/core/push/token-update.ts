import { Injectable, inject } from '@angular/core';
import { reportFault } from '../faults/faults';
import { RequestService } from '../request/request-service';
import { ConfigService } from '../session/config-service';
import { DemoModeService } from '../session/demo-mode-service';
import { UserService } from '../session/user-service';
import { FcmTokenService } from './fcm-token-service';

const MOST_FAILURES = 5;
/** Seconds between two looks for a user, and what each failure adds to the wait. */
const USER_WAIT = 5;
const BACK_OFF = 15;

/** Tells the school the device's push token, as soon as somebody is signed in. */
@Injectable({ providedIn: 'root' })
export class TokenUpdate {
  private readonly _configService = inject(ConfigService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _requestService = inject(RequestService);
  private readonly _tokens = inject(FcmTokenService);
  private readonly _userService = inject(UserService);
  private _timer: ReturnType<typeof setTimeout> | undefined;

  /** Takes the place of the update that waits. `delay` is in seconds. */
  updateToken(failures = 0, delay = 0): void {
    if (!this._tokens.getFCMToken()) return console.info('updateToken called, but no token set');
    if (failures === MOST_FAILURES) return console.info(`abort updateToken after ${failures} API failures`);
    clearTimeout(this._timer);
    this._timer = setTimeout(() => void this._send(failures, delay), delay * 1000);
  }

  private async _send(failures: number, delay: number): Promise<void> {
    const token = this._tokens.getFCMToken();
    // The demo's user is nobody whom a school could reach.
    const isReachable = this._userService.isUserInitialized && !this._demoModeService.isDemoMode;
    if (!token || !isReachable) return this.updateToken(failures, USER_WAIT);
    const timer = this._timer;
    try {
      await this._requestService.getData('other', 'fcm_token_update', {
        old_token: this._tokens.getLastFCMToken(),
        new_token: token,
        from_app: this._configService.isPhoneShellEnv,
      });
      // The stored one may have changed meanwhile, and the school has not seen that.
      this._tokens.setLastFCMToken(token);
    } catch (failure) {
      reportFault(failure);
      if (timer === this._timer) this.updateToken(failures + 1, delay + BACK_OFF * (failures + 1));
    }
  }
}
