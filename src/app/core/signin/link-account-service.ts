import { Injectable, inject } from '@angular/core';
import { RequestService } from '../request/request-service';
import { StorageService } from '../session/storage-service';
import { SchoolCodeResult } from './educationals-service';

export const LINK_PROVIDER = 'squid';

const LINK_KEY = 'linkAccount';

/**
 * Finds the school behind an outside provider's own identifier, and keeps the reference of the linking until somebody
 * has signed in, by whichever way, or signs out.
 */
@Injectable({ providedIn: 'root' })
export class LinkAccountService {
  private readonly _requestService = inject(RequestService);
  private readonly _sessionStorage = inject(StorageService).sessionStorage;

  /** The reference leaves the address at once, so the tab keeps it over a reload. */
  keepReference(issuer: string | null, reference: string): void {
    this._sessionStorage.set(LINK_KEY, { issuer, reference });
  }

  referenceFor(issuer: string | null): string | undefined {
    const kept = this._sessionStorage.get<{ issuer: string | null; reference: string }>(LINK_KEY);
    return kept?.issuer === issuer ? kept.reference : undefined;
  }

  forgetReference(): void {
    this._sessionStorage.remove(LINK_KEY);
  }

  getFromThirdPartyIdentifier(identifier?: string, provider = LINK_PROVIDER): Promise<SchoolCodeResult> {
    return this._requestService.getData('schoolCode', 'from_third_party_identifier', { identifier, provider });
  }
}
