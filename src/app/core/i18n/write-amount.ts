import { languagePayload } from './language-payload';
import { fallbackLanguage, writingTag } from './languages';

type Unit = 'day' | 'hour' | 'minute' | 'second';

const formats = new Map<Unit, Intl.NumberFormat>();

/** "45 minutes", in the words of the chosen language. */
export function writeAmount(count: number, unit: Unit): string {
  let format = formats.get(unit);
  if (!format) {
    const languages = [languagePayload().lang, fallbackLanguage.code].map(writingTag);
    format = new Intl.NumberFormat(languages, { style: 'unit', unit, unitDisplay: 'long', useGrouping: false });
    formats.set(unit, format);
  }
  return format.format(count);
}
