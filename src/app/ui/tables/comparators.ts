import { byAlphabet } from '../../core/i18n/alphabet';
import { LibraryPattern, formats } from '../dates/date-formats';
import { readDate } from '../dates/dates';

/** Gets the two values wrapped, each as `value`. */
export type Comparator = (a: { value: any }, b: { value: any }) => number;

/** How many read dates a comparator remembers: reading one takes far longer than comparing two. */
const KNOWN_DATES = 10_000;

const isMissing = (value: unknown) => value == null || value === '';
const plainOrder = <T>(a: T, b: T) => Number(a > b) - Number(a < b);

/** Words by the alphabet, numbers by size, what is missing at the end. */
export const naturalOrder: Comparator = ({ value: a }, { value: b }) => {
  if (isMissing(a) || isMissing(b)) return Number(isMissing(a)) - Number(isMissing(b));
  return typeof a === 'string' || typeof b === 'string' ? byAlphabet(String(a), String(b)) : plainOrder(a, b);
};

/** By the alphabet, what is missing first. */
export const compareTexts: Comparator = (a, b) => byAlphabet(String(a.value ?? ''), String(b.value ?? ''));

/** By the number that a value begins with, those without one at the end. */
export const compareNumbers: Comparator = (a, b) => plainOrder(numberOf(a.value), numberOf(b.value));

/** Dates or times in a pattern: what is missing first, what can't be read at the end. */
export function compareDatesIn(pattern: LibraryPattern): Comparator {
  const times = new Map<string, number>();
  const timeOf = (text: string) => {
    if (isMissing(text)) return -Infinity;
    if (times.size > KNOWN_DATES) times.clear();
    if (!times.has(text)) times.set(text, readDate(text, pattern)?.valueOf() ?? Infinity);
    return times.get(text)!;
  };
  return (a, b) => plainOrder(timeOf(a.value), timeOf(b.value)) || compareUnread(timeOf(a.value), a, b);
}

/** Days as the server writes them. */
export const compareDates = compareDatesIn(formats.apiDate);

/** Where a column of dates holds numbers, such as those of periods, they keep their order. */
function compareUnread(time: number, a: { value: any }, b: { value: any }): number {
  return time === Infinity ? compareNumbers(a, b) : 0;
}

function numberOf(value: any): number {
  const number = parseFloat(value);
  return Number.isNaN(number) ? Infinity : number;
}
