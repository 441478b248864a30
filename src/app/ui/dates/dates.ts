import dayjs, { ConfigType, Dayjs } from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { LibraryPattern, TemplatePattern } from './date-formats';

dayjs.extend(advancedFormat);
dayjs.extend(customParseFormat);

export { dayjs };

type DateWriter = (date: Dayjs, pattern: string) => string;

let writer: DateWriter = (date, pattern) => date.format(pattern);

/** Another language than English brings its own. */
export function setDateWriter(own: DateWriter): void {
  writer = own;
}

/**
 * Writes a date for the screen in the library's pattern. Where it holds words, such as "dddd, D MMMM" or "h:mm a",
 * other languages keep what it shows, in their own order and by their own clock.
 */
export function writeDate(date: Dayjs, pattern: LibraryPattern): string {
  return writer(date, pattern);
}

const TIME_ALONE = /^\d{1,2}:\d\d/;

/** How days are written, by the way they begin. */
const KNOWN_DAYS = [
  /^(?<year>\d{4})-(?<month>\d\d?)-(?<day>\d\d?)(?!\d)/,
  /^(?<year>\d{4})-(?<month>\d\d?)$/,
  /^(?<day>\d\d?)\/(?<month>\d\d?)\/(?<year>\d{4})(?!\d)/,
];

/** Reads a date written in the library's pattern; one digit is enough where the pattern has two. */
export function readDate(value: string | null | undefined, pattern: LibraryPattern): Dayjs | null {
  if (!value) return null;
  const loosePattern = pattern
    .replace('DD', 'D')
    .replace(/(?<!M)MM(?!M)/, 'M')
    .replace('HH', 'H');
  const date = dayjs(String(value), loosePattern);
  if (!date.isValid()) return null;
  // The library makes a day of "31/02/2024" and of "0000-00-00" too, but not the one that is written there.
  const written = numbersIn(String(value));
  const read = numbersIn(date.format(loosePattern)).slice(0, 3);
  return read.every((number, index) => number === written[index]) ? date : null;
}

/** Reads a date as the server writes it or with the day first, with or without its time. Anything else is none. */
export function readAnyDate(value: ConfigType): Dayjs | null {
  const date = typeof value === 'string' ? readText(value.trim()) : dayjs(value ?? null);
  return date?.isValid() ? date : null;
}

/** Writes a date in a template pattern such as "dd/MM/yyyy HH:mm" or "MMM d, yyyy"; what is none gives no text. */
export function formatDate(value: ConfigType, pattern: TemplatePattern): string {
  const isTime = typeof value === 'string' && TIME_ALONE.test(value) && !/[yMdE]/.test(pattern);
  const date = isTime ? readAnyDate(`2000-01-01 ${value}`) : readAnyDate(value);
  return date ? writer(date, libraryPattern(pattern)) : '';
}

/** A table of dates is read cell by cell, so this goes past the library's patterns, which are slow. */
function readText(text: string): Dayjs | null {
  const written = KNOWN_DAYS.map((day) => day.exec(text)?.groups).find(Boolean);
  if (!written) return null;
  const { year, month, day = '1' } = written;
  const isoDay = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  const date = dayjs(isoDay);
  // The library makes a day of "2024-02-31" too.
  if (date.year() !== +year || date.month() + 1 !== +month || date.date() !== +day) return null;
  const time = /[ T](\d\d?):(\d\d.*)$/.exec(text);
  return time ? dayjs(`${isoDay}T${time[1].padStart(2, '0')}:${time[2]}`) : date;
}

function numbersIn(text: string): number[] {
  return text.match(/\d+/g)?.map(Number) ?? [];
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
