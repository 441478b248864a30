import dayjs, { ConfigType, Dayjs } from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { languagePayload } from '../../core/i18n/language-payload';
import { useDateLanguage } from './date-languages';

dayjs.extend(advancedFormat);
dayjs.extend(customParseFormat);
void useDateLanguage(languagePayload().lang);

export { dayjs };

/** Reads a date written in the library's pattern; one digit is enough where the pattern has two. */
export function readDate(value: string | null | undefined, pattern: string): Dayjs | null {
  if (!value) return null;
  const loosePattern = pattern
    .replace('DD', 'D')
    .replace(/(?<!M)MM(?!M)/, 'M')
    .replace('HH', 'H');
  const date = dayjs(String(value), loosePattern);
  return date.isValid() ? date : null;
}

/** Writes a date in a template pattern such as "dd/MM/yyyy HH:mm" or "MMM d, yyyy"; nothing gives an empty text. */
export function formatDate(value: ConfigType, pattern: string): string {
  return value == null || value === '' ? '' : dayjs(value).format(libraryPattern(pattern));
}

/** The same pattern in the date library's letters; words in quotes stay words. */
function libraryPattern(pattern: string): string {
  return pattern.replace(/'([^']*)'|y+|d+|E+|a/g, (part, words: string | undefined) => {
    if (words !== undefined) return `[${words}]`;
    if (part === 'a') return 'A';
    if (part[0] === 'y') return part === 'yy' ? 'YY' : 'YYYY';
    return part[0] === 'd' ? part.toUpperCase() : part.length > 3 ? 'dddd' : 'ddd';
  });
}
