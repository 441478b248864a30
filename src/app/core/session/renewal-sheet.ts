import { EnvironmentInjector, inject } from '@angular/core';
import { LanguageService } from '../i18n/language-service';
import { AuthTokenService } from './auth-token-service';
import { coverPage } from './page-cover';
import { RestoreService } from './restore-service';
import { SessionRenewal } from './session-renewal';

const loadForm = () => import('../signin/sign-in-again/sign-in-again');

/** Milliseconds that somebody who has just signed in has for the page. */
const FIRST_LOOK = 10_000;

/** Made of what is there, for the page stays covered also while the form can't be fetched. */
const FORM_IS_MISSING = `<div class="book card">
  <div class="book__label">
    <h1 data-text="LOGIN.SESSION_ENDED"></h1>
    <p data-text="LOGIN.WORK_IS_KEPT"></p>
    <p data-text="ERROR_NOTIFICATION.NOT_LOADED" role="alert"></p>
    <button class="button _main _wide" data-text="ACTION_WORD.TRY_AGAIN"></button>
  </div>
  <div class="book__under"><button class="button _quiet" data-text="LOGIN.OTHER_WAY"></button></div>
</div>`;

/** Gives what covers the page and signs its user in again; true when that has worked. */
export function prepareRenewal(): () => Promise<boolean> {
  const authTokenService = inject(AuthTokenService);
  const injector = inject(EnvironmentInjector);
  const languageService = inject(LanguageService);
  const sessionRenewal = inject(SessionRenewal);
  let goOn = () => undefined as void;
  // Whoever is signed out while the form is missing leaves nothing to cover.
  inject(RestoreService).register('sessionRenewal', { initValues: () => goOn() });
  // Fetched ahead: a new release may have replaced it by the time that it is needed.
  setTimeout(() => loadForm().catch(() => undefined), FIRST_LOOK);

  async function offerAnotherTry(sheet: HTMLElement): Promise<void> {
    sheet.innerHTML = FORM_IS_MISSING;
    for (const part of sheet.querySelectorAll<HTMLElement>('[data-text]')) {
      part.textContent = languageService.translate(part.dataset['text']!);
    }
    const [again, otherWay] = sheet.querySelectorAll('button');
    again.focus();
    otherWay.onclick = () => {
      if (!confirm(languageService.translate('LOGIN.WORK_WILL_BE_LOST'))) return;
      authTokenService.clearToken();
      location.reload();
    };
    await new Promise<void>((resolve) => (again.onclick = goOn = () => resolve()));
    sheet.replaceChildren();
  }

  return async () => {
    const { sheet, uncover } = coverPage(languageService.translate('LOGIN.SESSION_ENDED'));
    let isSignedIn: boolean | undefined;
    while (sessionRenewal.isOpen && isSignedIn === undefined) {
      try {
        const { signInAgain } = await loadForm();
        if (sessionRenewal.isOpen) isSignedIn = await signInAgain(injector, sheet);
      } catch (failure) {
        console.error(failure);
        await offerAnotherTry(sheet);
      }
    }
    uncover();
    return isSignedIn === true;
  };
}
