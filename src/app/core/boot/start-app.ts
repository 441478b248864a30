import { onShellEvent } from '../shell/phone-shell';
import { applyDocumentLanguage } from '../i18n/languages';
import { loadStartLanguage } from './language-loader';

/** Starts the client: at once in a browser, and in the phone shell as soon as the device is ready. */
export function startWhenReady(bootstrap: () => Promise<unknown>): void {
  if (!window.isPhoneShellApp) {
    void startApp(bootstrap);
    return;
  }
  const stop = onShellEvent('deviceready', () => {
    stop();
    setupDeepLinks();
    void startApp(bootstrap);
  });
}

/** Loads the language and then the client; whatever fails ends in a message and a way to try again. */
export async function startApp(bootstrap: () => Promise<unknown>): Promise<void> {
  try {
    const { lang, data } = await loadStartLanguage().finally(() => delete window.__APP_LANG_LOAD__);
    applyDocumentLanguage(lang);
    // For the labels that styles write.
    const colon = data['COMMON']?.['WITH_COLON']?.replace('{LABEL}', '') ?? ':';
    document.documentElement.style.setProperty('--colon', JSON.stringify(colon));
    await bootstrap();
  } catch (error) {
    console.error(error);
    const isLangFileError = (error as { isLangFileError?: boolean })?.isLangFileError;
    const message = isLangFileError ? 'Failed to load language file.' : 'An unexpected error occurred.';
    showStartupError(`${message} Please try again or contact support.`);
  }
}

function showStartupError(message: string): void {
  document.getElementById('app')!.hidden = true;
  document.getElementById('app-error-message')!.textContent = message;
  document.getElementById('app-error')!.hidden = false;
}

/** A link that opens the client leads to its page, as if its address had been typed. */
function setupDeepLinks(): void {
  window.phoneShell?.deepLinks?.onLink(({ fragment }) => {
    location.hash = `#!${fragment.replace(/^#?!?/, '')}`;
  });
}
