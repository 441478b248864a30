import { Injectable, inject } from '@angular/core';
import { injectLazy } from '../utilities/inject-lazy';
import { AuthTokenService } from './auth-token-service';
import { BlockedTransitionService } from './blocked-transition-service';

/** When the school ends the session while something is held, its user signs in again over the page, and loses nothing. */
@Injectable({ providedIn: 'root' })
export class SessionRenewal {
  /** How the last one has ended: true when the same user is signed in again. */
  static settled = Promise.resolve(false);
  /** How many saves have no answer yet whose values no form holds any more. */
  static unheld = 0;

  private readonly _authTokenService = inject(AuthTokenService);
  private readonly _blockedTransitionService = injectLazy(() => BlockedTransitionService);
  private _isOpen = false;

  /** Covers the page with the form, which comes with the first user. */
  renew: (() => Promise<boolean>) | undefined;

  /** Whoever signs out, as when a phone is put away, has nothing left to go on with. */
  get isOpen(): boolean {
    return this._isOpen && this._authTokenService.isTokenPresent();
  }

  /** False when the page holds nothing, and the login page may take its place. */
  keepPage(): boolean {
    if (this.isOpen) return true;
    const holdsWork = SessionRenewal.unheld > 0 || this._blockedTransitionService().holdsWork;
    if (!this.renew || !this._authTokenService.isTokenPresent() || !holdsWork) return false;
    this._isOpen = true;
    SessionRenewal.settled = this.renew().finally(() => (this._isOpen = false));
    this._blockedTransitionService().renewal = SessionRenewal.settled;
    return true;
  }
}
