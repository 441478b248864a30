/** The one language file of this run, as start-up loaded it. */
export interface LanguagePayload {
  lang: string;
  data: Record<string, Record<string, string>>;
}

declare global {
  interface Window {
    __APP_LANG_PAYLOAD__?: LanguagePayload;
  }
}

export function languagePayload(): LanguagePayload {
  return window.__APP_LANG_PAYLOAD__ ?? { lang: 'en', data: {} };
}
