import { readJson } from './browser-storage';

/** What code outside the services reads of the session, straight from where the services keep it. */

const textOf = (value: unknown, otherwise: string) => (typeof value === 'string' && value ? value : otherwise);

export const readStoredLanguage = () => textOf(readJson('localStorage', 'NG_TRANSLATE_LANG_KEY'), 'en');
export const readStoredAuthToken = () => textOf(readJson('sessionStorage', 'aToken'), '');
export const readStoredDemoMode = () => readJson('sessionStorage', 'demoMode') === true;
export const readStoredSchoolUrl = () => textOf(readJson('sessionStorage', 'schoolUrl'), '');
