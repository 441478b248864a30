import { EnvironmentInjector, Injectable, inject } from '@angular/core';
import { reportFault } from '../faults/faults';
import { LanguageService } from '../i18n/language-service';
import { injectLazy } from '../utilities/inject-lazy';
import { AuthTokenService } from './auth-token-service';
import { BlockedTransitionService } from './blocked-transition-service';
import { coverPage } from './page-cover';

/** When the school ends the session while something is held, its user signs in again over the page, and loses nothing. */
@Injectable({ providedIn: 'root' })
export class SessionRenewal {
  private readonly _authTokenService = inject(AuthTokenService);
  private readonly _blockedTransitionService = injectLazy(() => BlockedTransitionService);
  private readonly _injector = inject(EnvironmentInjector);
  private readonly _languageService = inject(LanguageService);

  private _isOpen = false;
  /** How the last one has ended: true when the same user is signed in again. */
  settled = Promise.resolve(false);

  /** Whoever signs out, as when a phone is put away, has nothing left to go on with. */
  get isOpen(): boolean {
    return this._isOpen && this._authTokenService.isTokenPresent();
  }

  /** Fetches the form ahead: a new release may have replaced it by the time that it is needed. */
  prepare(): void {
    loadForm().catch(() => undefined);
  }

  /** False when the page holds nothing, and the login page may take its place. */
  keepPage(): boolean {
    if (this.isOpen) return true;
    if (!this._authTokenService.isTokenPresent() || !this._blockedTransitionService().holdsWork) return false;
    this._isOpen = true;
    this.settled = this._renew();
    return true;
  }

  private async _renew(): Promise<boolean> {
    const { sheet, uncover } = coverPage(this._languageService.translate('LOGIN.SESSION_ENDED'));
    try {
      const { signInAgain } = await loadForm();
      return this.isOpen && (await signInAgain(this._injector, sheet));
    } catch (failure) {
      // Without the form the page is at least to be read. The next call to the school brings the next try.
      reportFault(failure);
      return false;
    } finally {
      this._isOpen = false;
      uncover();
    }
  }
}

const loadForm = () => import('../signin/sign-in-again/sign-in-again');
