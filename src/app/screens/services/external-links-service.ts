import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';

/** A web site that the school recommends. */
export interface ExternalLink {
  id: string | number;
  name: string;
  /** A picture's address. */
  icon?: string | null;
  /** Comes by a request of its own. */
  url?: string;
}

/** Keeps the school's links for the user, and asks for the address behind one. */
@Injectable({ providedIn: 'root' })
export class ExternalLinksService implements Resettable {
  private readonly _requestService = inject(RequestService);
  externalLinks: ExternalLink[] | null = null;

  constructor() {
    inject(RestoreService).register('externalLinksService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.externalLinks = null;
  }

  getExternalLinks(): Promise<{ links: ExternalLink[] }> {
    return this._requestService.getData('externalLinks', 'externalLinks');
  }

  getExternalLinkFetch(params: { link_id: ExternalLink['id'] } | { link_url: string }): Promise<{ url?: string }> {
    return this._requestService.getData('externalLinks', 'externalLinkFetch', params);
  }
}
