/*
 * Fetches a provider's address from the server and opens it outside the client. Each public opener
 * wraps its request in a function and passes it through its own action to `_open`, which either
 * opens the address or, in the demo, only makes the request. The loading getters read those same
 * actions, so a button can show that its address is still on the way.
 */
import { Injectable, inject } from '@angular/core';
import { Action } from '../../core/flow/action';
import { RequestService } from '../../core/request/request-service';
import { ConfigService } from '../../core/session/config-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { openSafelyLater } from '../../core/utilities/safe-url';

/** Hands the user over to the school's payment providers, whose pages open outside the client. */
@Injectable({ providedIn: 'root' })
export class PaymentsService {
  private readonly _configService = inject(ConfigService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _requestService = inject(RequestService);
  private readonly _shell = inject(PHONE_SHELL);
  /**
   * One action for each provider, so that waiting for one doesn't show the other as loading.
   */
  private readonly _ssoOpening = new Action('load');
  private readonly _iPayImpactOpening = new Action('load');

  /** True while the address is being fetched. */
  get isLoadingSSOURL(): boolean {
    return this._ssoOpening.isRunning;
  }

  get isLoadingIPayImpact(): boolean {
    return this._iPayImpactOpening.isRunning;
  }

  getThirdPartySSOURLFromDb(fromApp: boolean, provider = 'squid'): Promise<{ url?: string }> {
    return this._requestService.getData('other', 'third_party_ssourl', { from_app: fromApp, provider });
  }

  fetchIPayImpactUrl(): Promise<{ details?: { url?: string } }> {
    return this._requestService.getData('other', 'i_pay_impact_login');
  }

  async openSSOURL(): Promise<void> {
    // Anything but a plain true, such as a flag that was never set, is sent as false.
    const fromApp = this._configService.isPhoneShellEnv === true;
    // A function and not a promise: the request starts only when `_open` or its helper calls it,
    // which leaves room to open a window first, within the tap.
    const address = async () => (await this.getThirdPartySSOURLFromDb(fromApp)).url;
    await this._ssoOpening.run(() => this._open(address));
  }

  async openIPayImpactWindow(): Promise<void> {
    // A reply without `details` gives undefined instead of throwing, and the opener then has no
    // address to follow.
    const address = async () => (await this.fetchIPayImpactUrl()).details?.url;
    await this._iPayImpactOpening.run(() => this._open(address));
  }

  /** The demo has no provider: its refusal is told, and no window opens for it. */
  private _open(address: () => Promise<string | undefined>): Promise<unknown> {
    return this._demoModeService.isDemoMode ? address() : openSafelyLater(address, this._shell);
  }
}
