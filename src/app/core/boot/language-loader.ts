import { buildSettings } from '../../../settings';
import { LanguagePayload } from '../i18n/language-payload';
import { readRaw, writeRaw } from '../store/browser-storage';

const LANGUAGE_KEY = 'NG_TRANSLATE_LANG_KEY';

/** The server answered, but not with the file. */
export class LangFileError extends Error {
  readonly isLangFileError = true;

  constructor(
    message: string,
    readonly status: number,
  ) {
    super(message);
  }
}

/** The language that the user chose last, without its region; English when none can be read. */
export function readStartLanguage(): string {
  const raw = readRaw('localStorage', LANGUAGE_KEY) ?? '';
  let stored: unknown = raw;
  if (raw.length > 2 && raw.startsWith('"')) {
    try {
      stored = JSON.parse(raw);
    } catch {
      stored = '';
    }
  }
  return (typeof stored === 'string' && stored.split('-')[0]) || 'en';
}

declare global {
  interface Window {
    __APP_LANG_LOAD__?: Promise<LanguagePayload>;
  }
}

/** The texts to start with. The load is kept on the window, as the early script that begins it is a bundle of its own. */
export function loadStartLanguage(): Promise<LanguagePayload> {
  return (window.__APP_LANG_LOAD__ ??= loadLanguageFile(readStartLanguage()));
}

/**
 * Loads one language file, or the English one in its place: for good only if there is no such file. The time-out covers
 * the wait for the answer only.
 */
export async function loadLanguageFile(lang: string, timeout = 5_000): Promise<LanguagePayload> {
  try {
    const payload = { lang, data: await fetchLanguageFile(lang, timeout) };
    window.__APP_LANG_PAYLOAD__ = payload;
    return payload;
  } catch (error) {
    if (lang === 'en') throw error;
    if ((error as LangFileError).status === 404) writeRaw('localStorage', LANGUAGE_KEY, '"en"');
    return loadLanguageFile('en');
  }
}

async function fetchLanguageFile(lang: string, timeout: number): Promise<LanguagePayload['data']> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout);
  const address = `locales/${encodeURIComponent(lang)}.json?build=${encodeURIComponent(buildSettings.version)}`;
  const response = await fetch(address, { signal: abort.signal }).finally(() => clearTimeout(timer));
  if (!response.ok) {
    const { status, statusText } = response;
    throw new LangFileError(`Failed to load language file (${lang}): ${status} ${statusText}`, status);
  }
  const data: unknown = await response.json();
  if (typeof data !== 'object' || data === null || Array.isArray(data)) {
    throw new Error(`The language file (${lang}) holds no sections`);
  }
  return data as LanguagePayload['data'];
}
