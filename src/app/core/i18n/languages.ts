export interface LanguageMeta {
  /** The code of the language's file and of the requests' header. */
  code: string;
  name: string;
  /** The language's name in itself. */
  native: string;
}

const LANGUAGES = `
en|English|English
ru|Russian|Русский
pl|Polish|Polski
ar|Arabic|العربية
pt|Portuguese|Português
fr|French|Français
es|Spanish|Español
de|German|Deutsch
it|Italian|Italiano
ja|Japanese|日本語
az|Azerbaijani|Azərbaycan
bg|Bulgarian|Български
bn|Bengali|বাংলা
ca|Catalan|Català
cs|Czech|Čeština
da|Danish|Dansk
el|Greek|Ελληνικά
eo|Esperanto|Esperanto
et|Estonian|Eesti
fa|Farsi|فارسی
fi|Finnish|Suomi
ga|Irish|Gaeilge
gl|Galician|Galego
he|Hebrew|עברית
hi|Hindi|हिन्दी
hu|Hungarian|Magyar
id|Indonesian|Bahasa Indonesia
ko|Korean|한국어
lt|Lithuanian|Lietuvių
lv|Latvian|Latviešu
ms|Malaysian|Bahasa Malaysia
nb|Norwegian|Norsk
nl|Dutch|Nederlands
pb|Brasil|Português (Brasil)
ro|Romanian|Română
sk|Slovakian|Slovenčina
sl|Slovenian|Slovenščina
sq|Albanian|Shqip
sv|Swedish|Svenska
th|Thai|ไทย
tl|Tagalog|Tagalog
tr|Turkish|Türkçe
uk|Ukrainian|Українська
ur|Urdu|اردو
zh|Chinese (Simplified)|中文 (简体)
zt|Chinese (Traditional)|中文 (繁體)`;

/** The languages that the client speaks, in the order in which they are offered. */
export const supportedLanguages: readonly LanguageMeta[] = LANGUAGES.trim()
  .split('\n')
  .map((line) => line.split('|'))
  .map(([code, name, native]) => ({ code, name, native }));

/** The language for whatever another one lacks. */
export const fallbackLanguage = supportedLanguages[0];

export function getLanguageMeta(code: string): LanguageMeta | undefined {
  return supportedLanguages.find((language) => language.code === code);
}

const RIGHT_TO_LEFT = ['ar', 'he', 'fa', 'ur'];

/** Three codes are the client's own and mean nothing to the browser, which takes "pt" for Brazil's. */
const LANGUAGE_TAGS: Record<string, string> = { pb: 'pt-BR', pt: 'pt-PT', zt: 'zh-Hant', tl: 'fil' };

export function languageTag(code: string): string {
  return LANGUAGE_TAGS[code] ?? code;
}

/** For all that the browser writes itself, with the digits and the calendar of the rest of the client. */
export function writingTag(code: string): string {
  return `${languageTag(code)}-u-ca-gregory-nu-latn`;
}

/** The one place where the page gets its language and its writing direction. */
export function applyDocumentLanguage(code: string): void {
  document.documentElement.lang = languageTag(code);
  document.documentElement.dir = RIGHT_TO_LEFT.includes(code) ? 'rtl' : 'ltr';
}
