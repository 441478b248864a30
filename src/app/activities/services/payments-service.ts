import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { ConfigService } from '../../core/session/config-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { openSafely } from '../../core/utilities/safe-url';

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
      const { url } = await this.getThirdPartySSOURLFromDb(this._configService.isPhoneShellEnv === true);
      openSafely(url, this._shell);
    } catch {
      // The request layer has told it.
    } finally {
      this.isLoadingSSOURL = false;
    }
  }

  async openIPayImpactWindow(): Promise<void> {
    this.isLoadingIPayImpact = true;
    try {
      const { details } = await this.fetchIPayImpactUrl();
      openSafely(details?.url, this._shell);
    } catch {
      // The request layer has told it.
    } finally {
      this.isLoadingIPayImpact = false;
    }
  }
}
