import { Injectable, inject } from '@angular/core';
import { RequestService } from '../request/request-service';
import { SchoolCodeResult } from './educationals-service';

export const LINK_PROVIDER = 'squid';

/** Finds the school behind an outside provider's own identifier. */
@Injectable({ providedIn: 'root' })
export class LinkAccountService {
  private readonly _requestService = inject(RequestService);

  getFromThirdPartyIdentifier(identifier?: string, provider = LINK_PROVIDER): Promise<SchoolCodeResult> {
    return this._requestService.getData('schoolCode', 'from_third_party_identifier', { identifier, provider });
  }
}
