import { FakeServer, json } from '../../../testing/fake-server';
import { startApp } from './start-app';

const bootstrap = vi.fn(async () => undefined);
let server: FakeServer;

beforeEach(() => {
  bootstrap.mockClear();
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  document.body.innerHTML = '<div id="app"></div><div id="app-error" hidden><p id="app-error-message"></p></div>';
  server = new FakeServer();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  document.body.innerHTML = '';
  delete window.__APP_LANG_PAYLOAD__;
});

const file = (lang: string) => `locales/${lang}.json?build=6.2.41`;
const language = (title: string) => () => json({ LOGIN: { TITLE: title } });
const loaded = () => server.calls.map(({ url }) => url);
const errorBox = () =>
  document.getElementById('app-error')!.hidden ? '' : document.getElementById('app-error-message')!.textContent;

it.each([
  ['nothing', null, 'en'],
  ['JSON', '"fr"', 'fr'],
  ['a region', '"pt-BR"', 'pt'],
  ['plain text with a region', 'fr-CA', 'fr'],
  ['two letters', 'ur', 'ur'],
  ['half a JSON text', '"fr', 'en'],
])('starts in the stored language: %s', async (_name, stored, lang) => {
  if (stored !== null) localStorage.setItem('NG_TRANSLATE_LANG_KEY', stored);
  server.on(file(lang), language(lang));
  await startApp(bootstrap);
  expect(loaded()).toEqual([file(lang)]);
  expect(bootstrap).toHaveBeenCalledOnce();
  expect(document.documentElement.dir).toBe(lang === 'ur' ? 'rtl' : 'ltr');
});

it.each([
  ['missing', () => json('', 404), '"en"'],
  ['kept back by a busy server', () => json('', 503), '"fr"'],
  ['broken', () => json('{"LOGIN":'), '"fr"'],
  ['no language file', () => json('null'), '"fr"'],
  ['out of reach', () => Promise.reject(new TypeError()), '"fr"'],
  ['too slow', () => new Promise(() => undefined), '"fr"'],
])('starts in English when the file is %s, and for good only if there is none', async (_name, answer, stored) => {
  vi.useFakeTimers();
  localStorage.setItem('NG_TRANSLATE_LANG_KEY', '"fr"');
  server.on(file('fr'), answer).on(file('en'), language('Log in'));
  const started = startApp(bootstrap);
  await vi.advanceTimersByTimeAsync(5_000);
  await started;
  expect(bootstrap).toHaveBeenCalledOnce();
  expect(localStorage.getItem('NG_TRANSLATE_LANG_KEY')).toBe(stored);
  expect(errorBox()).toBe('');
});

it.each([
  ['the English file is missing', () => json('', 404), 'Failed to load language file.'],
  ['the English file is broken', () => json('<html>'), 'An unexpected error occurred.'],
])('says so when %s', async (_name, answer, message) => {
  server.on(file('en'), answer);
  await startApp(bootstrap);
  expect(errorBox()).toBe(`${message} Please try again or contact support.`);
  expect(document.getElementById('app')!.hidden).toBe(true);
  expect(bootstrap).not.toHaveBeenCalled();
});

it('says so when the client itself cannot start', async () => {
  server.on(file('en'), language('Log in'));
  bootstrap.mockRejectedValueOnce(new Error('no room'));
  await startApp(bootstrap);
  expect(errorBox()).toBe('An unexpected error occurred. Please try again or contact support.');
});
