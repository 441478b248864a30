import { languagePayload } from './language-payload';
import { languageTag } from './languages';

let made: { lang: string; collator: Intl.Collator } | undefined;

/** Orders texts by the alphabet of the chosen language, and the numbers in them by size. */
export function byAlphabet(one: string, other: string): number {
  // Made on first use: the language is not known yet while the scripts load.
  const { lang } = languagePayload();
  if (made?.lang !== lang) {
    made = { lang, collator: new Intl.Collator(languageTag(lang), { numeric: true, sensitivity: 'base' }) };
  }
  return made.collator.compare(one, other);
}
