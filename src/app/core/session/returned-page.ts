import { inject } from '@angular/core';
import { LanguageService } from '../i18n/language-service';
import { isSessionOver, isUnanswered } from '../request/request-error';
import { RequestService } from '../request/request-service';
import { DemoModeService } from './demo-mode-service';
import { coverPage } from './page-cover';
import { SessionRenewal } from './session-renewal';
import { UserService } from './user-service';

/** Milliseconds until a school that has not answered is asked again. */
const PAUSE = 1000;

/**
 * While a tab shows another site, browsers keep the whole page, and Back brings it to whoever sits there by then. So it
 * goes covered, and is seen again when the school has said that its session goes on.
 */
export function coverWhileAway(): void {
  const demoModeService = inject(DemoModeService);
  const languageService = inject(LanguageService);
  const requestService = inject(RequestService);
  const sessionRenewal = inject(SessionRenewal);
  const userService = inject(UserService);
  let cover: ReturnType<typeof coverPage> | null = null;
  let leavings = 0;

  const goesOn = async (sheet: HTMLElement): Promise<boolean> => {
    const { APIUrl, authtoken } = requestService;
    try {
      await requestService.callApart(APIUrl, 'Quorvel.Status', { last_visible: 0, format: 2 }, authtoken!);
      return true;
    } catch (failure) {
      if (isSessionOver(failure) || !isUnanswered(failure)) return sessionRenewal.keepPage();
      // Without a word the client would seem to be broken.
      sheet.textContent ||= languageService.translate('ERROR_NOTIFICATION.NETWORK_CONNECTION');
      sheet.style.textAlign = 'center';
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
      return goesOn(sheet);
    }
  };
  window.addEventListener('pagehide', ({ persisted }) => {
    leavings++;
    if (!persisted || !userService.user || demoModeService.isDemoMode) return;
    cover ??= coverPage(languageService.translate('COMMON.LOADING'));
  });
  window.addEventListener('pageshow', async () => {
    if (!cover) return;
    const leaving = leavings;
    requestService.addPreloader();
    const isSame = await goesOn(cover.sheet);
    requestService.removePreloader();
    // An answer from before the page was left once more says nothing.
    if (leaving !== leavings) return;
    // Somebody else may be signed in here by now, and goes on as themselves.
    if (!isSame) return location.reload();
    cover.uncover();
    cover = null;
  });
}
