import { Injectable, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { ConfigService } from '../../core/session/config-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { openSafelyLater } from '../../core/utilities/safe-url';

/** Hands the user over to the school's payment providers, whose pages open outside the client. */
@Injectable({ providedIn: 'root' })
export class PaymentsService {
  private readonly _configService = inject(ConfigService);
  private readonly _requestService = inject(RequestService);
  private readonly _shell = inject(PHONE_SHELL);

  /** True while the address is being fetched. */
  isLoadingSSOURL = false;
  isLoadingIPayImpact = false;

  getThirdPartySSOURLFromDb(fromApp: boolean, provider = 'squid'): Promise<{ url?: string }> {
    return this._requestService.getData('other', 'third_party_ssourl', { from_app: fromApp, provider });
  }

  fetchIPayImpactUrl(): Promise<{ details?: { url?: string } }> {
    return this._requestService.getData('other', 'i_pay_impact_login');
  }

  async openSSOURL(): Promise<void> {
    this.isLoadingSSOURL = true;
    try {
      const fromApp = this._configService.isPhoneShellEnv === true;
      await openSafelyLater(async () => (await this.getThirdPartySSOURLFromDb(fromApp)).url, this._shell);
    } catch (failure) {
      reportFault(failure);
    } finally {
      this.isLoadingSSOURL = false;
    }
  }

  async openIPayImpactWindow(): Promise<void> {
    this.isLoadingIPayImpact = true;
    try {
      await openSafelyLater(async () => (await this.fetchIPayImpactUrl()).details?.url, this._shell);
    } catch (failure) {
      reportFault(failure);
    } finally {
      this.isLoadingIPayImpact = false;
    }
  }
}
