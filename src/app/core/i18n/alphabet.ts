import { languagePayload } from './language-payload';
import { languageTag } from './languages';

let collator: Intl.Collator | undefined;

/** Orders texts by the alphabet of the chosen language, and the numbers in them by size. */
export function byAlphabet(one: string, other: string): number {
  // Made on first use: the language is not known yet while the scripts load.
  collator ??= new Intl.Collator(languageTag(languagePayload().lang), { numeric: true, sensitivity: 'base' });
  return collator.compare(one, other);
}
