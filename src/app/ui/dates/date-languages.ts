/*
 * Switches the language of dates, which has two halves: a writer for the order and the clock, kept
 * in `dates`, and a dayjs locale for the names, loaded on demand. Both are global, so a switch
 * affects what is written later, not text already produced.
 */
import dayjs from 'dayjs';
import { setDateWriter } from './dates';
import { dateWriterOf } from './written-dates';

type DateLanguage = { default: ILocale };

/** The names of months and days, a small file for each language; the keys are the client's own codes. */
const files: Record<string, () => Promise<DateLanguage>> = {
  // The paths are literals so that the bundler can find each locale and split it off; it is
  // fetched on first use.
  ru: () => import('dayjs/locale/ru'),
  pl: () => import('dayjs/locale/pl'),
  ar: () => import('dayjs/locale/ar'),
  pt: () => import('dayjs/locale/pt'),
  fr: () => import('dayjs/locale/fr'),
  es: () => import('dayjs/locale/es'),
  de: () => import('dayjs/locale/de'),
  it: () => import('dayjs/locale/it'),
  ja: () => import('dayjs/locale/ja'),
  az: () => import('dayjs/locale/az'),
  bg: () => import('dayjs/locale/bg'),
  bn: () => import('dayjs/locale/bn'),
  ca: () => import('dayjs/locale/ca'),
  cs: () => import('dayjs/locale/cs'),
  da: () => import('dayjs/locale/da'),
  el: () => import('dayjs/locale/el'),
  eo: () => import('dayjs/locale/eo'),
  et: () => import('dayjs/locale/et'),
  fa: () => import('dayjs/locale/fa'),
  fi: () => import('dayjs/locale/fi'),
  ga: () => import('dayjs/locale/ga'),
  gl: () => import('dayjs/locale/gl'),
  he: () => import('dayjs/locale/he'),
  hi: () => import('dayjs/locale/hi'),
  hu: () => import('dayjs/locale/hu'),
  id: () => import('dayjs/locale/id'),
  ko: () => import('dayjs/locale/ko'),
  lt: () => import('dayjs/locale/lt'),
  lv: () => import('dayjs/locale/lv'),
  ms: () => import('dayjs/locale/ms'),
  nb: () => import('dayjs/locale/nb'),
  nl: () => import('dayjs/locale/nl'),
  // Here the client's code and the library's differ: `pb` is Brazilian Portuguese, while `pt`
  // above has its own file.
  pb: () => import('dayjs/locale/pt-br'),
  ro: () => import('dayjs/locale/ro'),
  sk: () => import('dayjs/locale/sk'),
  sl: () => import('dayjs/locale/sl'),
  sq: () => import('dayjs/locale/sq'),
  sv: () => import('dayjs/locale/sv'),
  th: () => import('dayjs/locale/th'),
  tl: () => import('dayjs/locale/tl-ph'),
  tr: () => import('dayjs/locale/tr'),
  uk: () => import('dayjs/locale/uk'),
  ur: () => import('dayjs/locale/ur'),
  zh: () => import('dayjs/locale/zh-cn'),
  zt: () => import('dayjs/locale/zh-tw'),
};

/** Writes dates in this language from now on; names stay English where they can't be had. */
export async function useDateLanguage(code: string): Promise<void> {
  // Set before the wait, so order and clock change at once and don't depend on the locale file
  // arriving.
  setDateWriter(dateWriterOf(code));
  // A failed load becomes null, so it doesn't reject the promise and the locale of dayjs is left
  // alone.
  const language = await files[code]?.().catch(() => null);
  if (language) dayjs.locale(language.default);
}
