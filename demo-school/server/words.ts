import { fallbackLanguage } from '../../src/app/core/i18n/languages.ts';
import { inLanguage } from '../../src/app/core/request/demo-words.ts';
import type { Texts } from '../../tools/message-faults.ts';
import { readTexts, readTranslation, upToDate } from '../../tools/translations.ts';

const textsByLanguage = new Map<string, Texts>();

/** A result as the school tells it to somebody who reads this language. */
export function inWords(result: object, language: string): object {
  return inLanguage(result, language, (key) => {
    const [section, name] = key.split('.');
    return textsOf(language)[section]?.[name];
  });
}

function textsOf(language: string): Texts {
  let texts = textsByLanguage.get(language);
  if (!texts) {
    texts = upToDate(readTranslation(language), readTexts(fallbackLanguage.code));
    textsByLanguage.set(language, texts);
  }
  return texts;
}
