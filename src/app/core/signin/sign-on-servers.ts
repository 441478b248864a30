import { Injectable, inject } from '@angular/core';
import { buildSettings } from '../../../settings';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ConfigService } from '../session/config-service';
import { StorageService } from '../session/storage-service';
import { EducationalsService } from './educationals-service';
import { isWithinDomain, schoolOrigin } from './school-address';

const BEGUN_KEY = 'signOnServer';

/** Anybody can write a link that leads to a server of their own; this tells whose it is, and asks about strangers. */
@Injectable({ providedIn: 'root' })
export class SignOnServers {
  private readonly _configService = inject(ConfigService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  /** A phone may end the app while the identity provider's page is open, so the session's store would not do. */
  private readonly _localStorage = inject(StorageService).localStorage;

  /** The user leaves for the identity provider of this server. */
  begin(server: string): void {
    this._localStorage.set(BEGUN_KEY, server);
  }

  end(): void {
    this._localStorage.remove(BEGUN_KEY);
  }

  /** Whether more than a link speaks for the server. */
  isKnown(origin: string): boolean {
    const known = [
      `${location.origin}/`,
      this._localStorage.get(BEGUN_KEY),
      ...this._educationalsService.educationals.map(({ serverUrl }) => serverUrl),
    ];
    return (
      isWithinDomain(origin, buildSettings.productDomain) ||
      known.some((address) => schoolOrigin(address, this._configService.isLocalhost) === origin)
    );
  }

  /** Asks the user, who is to know the server that only a link has named. */
  isTrusted(origin: string): Promise<boolean> {
    return this._modalDefaultService.confirm({
      title: 'LOGIN.UNKNOWN_SERVER',
      message: 'LOGIN.UNKNOWN_SERVER_QUESTION',
      params: { ORIGIN: origin },
    });
  }
}
