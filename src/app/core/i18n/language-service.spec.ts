import { TestBed } from '@angular/core/testing';
import { LoginContext } from '../session/login-context';
import { removeRaw } from '../store/browser-storage';
import { LanguageService } from './language-service';

const ENGLISH = { code: 'en', name: 'English', native: 'English' };
const FRENCH = { code: 'fr', name: 'French', native: 'Français' };

function start(lang: string): LanguageService {
  window.__APP_LANG_PAYLOAD__ = { lang, data: { LOGIN: { HELLO: 'Hello {NAME}', EMPTY: '' } } };
  localStorage.setItem('NG_TRANSLATE_LANG_KEY', JSON.stringify(lang));
  TestBed.resetTestingModule();
  const languageService = TestBed.inject(LanguageService);
  vi.spyOn(languageService, 'reloadPage').mockReturnValue(new Promise<never>(() => {}));
  return languageService;
}

const storedLanguage = () => JSON.parse(localStorage.getItem('NG_TRANSLATE_LANG_KEY')!);
const allowing = (...enabled: object[]) => ({ user_language: { enabled } }) as LoginContext;

afterEach(() => delete window.__APP_LANG_PAYLOAD__);

it('gives the key for a missing text, and fills literal texts', () => {
  const languageService = start('en');
  expect(languageService.translate('LOGIN.HELLO', { NAME: 'A & B' })).toBe('Hello A & B');
  expect(languageService.translate('LOGIN.EMPTY')).toBe('LOGIN.EMPTY');
  expect(languageService.translate('NOWHERE.TO_FIND')).toBe('NOWHERE.TO_FIND');
  expect(languageService.translate('Cannot contact {{URL}} {NAME}', { URL: 'x', NAME: 'y' })).toBe(
    'Cannot contact x {NAME}',
  );
});

it('offers what the school allows, now and on the next start, and changes only to that', () => {
  const languageService = start('en');
  expect(languageService.syncFromLoginContext(allowing(ENGLISH, FRENCH, { code: 'xx' }))).toBe(false);
  expect(languageService.getAvailableLanguages().map(({ native }) => native)).toEqual(['English', 'Français', 'xx']);

  languageService.changeLanguage('de');
  expect(storedLanguage()).toBe('en');
  languageService.changeLanguage('fr');
  expect(storedLanguage()).toBe('fr');
  expect(languageService.reloadPage).toHaveBeenCalledOnce();

  const next = start('fr');
  next.initEarly();
  expect(next.showLanguageSelector).toBe(true);

  // An earlier version kept the school's empty entries.
  const key = Object.keys(localStorage).find((name) => name.includes('userLangs'))!;
  localStorage.setItem(key, JSON.stringify(JSON.stringify({ enabled: [null, ENGLISH, FRENCH] })));
  const updated = start('fr');
  updated.initEarly();
  expect(updated.getAvailableLanguages()).toHaveLength(2);
});

it.each([
  ['French alone counts as no choice', 'fr', [FRENCH], true],
  ['two entries of one language are no choice', 'en', [FRENCH, FRENCH], false],
  ['English stays although it is no longer offered', 'en', [FRENCH, { code: 'de' }], false],
  ['the language is still offered', 'fr', [ENGLISH, FRENCH], false],
  ['Polish gives way although English is not offered', 'pl', [FRENCH, { code: 'de' }], true],
])('falls back to English when it has to: %s', (_name, lang, enabled, hasToReload) => {
  const languageService = start(lang);
  languageService.syncFromLoginContext(allowing(ENGLISH, { code: 'pl' }, FRENCH));
  expect(languageService.syncFromLoginContext(allowing(...enabled))).toBe(hasToReload);
  expect(storedLanguage()).toBe(hasToReload ? 'en' : lang);
  // The next account data, after the reload, must not ask for another one.
  expect(languageService.syncFromLoginContext(allowing(...enabled))).toBe(false);
});

it('does not reload into a language that the browser could not keep', () => {
  const languageService = start('pl');
  languageService.syncFromLoginContext(allowing(ENGLISH, { code: 'pl' }));
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  expect(languageService.syncFromLoginContext(allowing(ENGLISH, FRENCH))).toBe(false);
  vi.restoreAllMocks();
  // What the browser could not keep would outlive this test in memory.
  for (const key of ['NG_TRANSLATE_LANG_KEY', 'qvr:settings:userLangs:languageService']) removeRaw('localStorage', key);
});
