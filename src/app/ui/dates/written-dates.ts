import { Dayjs } from 'dayjs';
import { writingTag } from '../../core/i18n/languages';

/** Names of months and days, and halves of the day; words in brackets are the pattern's own. */
const WORDS = /MMM|ddd|[aA]/;

/** They have only English letters for the halves of the day, "8:30 AM", but words for its parts: "सुबह 8:30". */
const WITH_PARTS_OF_DAY = ['bn', 'hi', 'ur'];

/** Writes dates that hold words as a language does; those in numbers stay as they are everywhere. */
export function dateWriterOf(code: string): (date: Dayjs, pattern: string) => string {
  const tag = writingTag(code);
  // For a language that the browser does not know it would take its own.
  const isKnown = Intl.DateTimeFormat.supportedLocalesOf(tag).length > 0;
  const dayPeriod = WITH_PARTS_OF_DAY.includes(code) ? 'short' : undefined;
  const formats = new Map<string, Intl.DateTimeFormat | null>();
  return (date, pattern) => {
    let format = formats.get(pattern);
    if (format === undefined) {
      const letters = pattern.replace(/\[.*?\]/g, '');
      format = isKnown && WORDS.test(letters) ? new Intl.DateTimeFormat(tag, optionsOf(letters, dayPeriod)) : null;
      formats.set(pattern, format);
    }
    return format?.format(date.toDate()) ?? date.format(pattern);
  };
}

/** What a pattern shows. Its 24 hours stay, while "h" leaves the clock to the language. */
function optionsOf(pattern: string, dayPeriod?: 'short'): Intl.DateTimeFormatOptions {
  const has = (letters: string) => pattern.includes(letters);
  return {
    weekday: has('dddd') ? 'long' : has('ddd') ? 'short' : undefined,
    day: has('D') ? 'numeric' : undefined,
    month: has('MMMM') ? 'long' : has('MMM') ? 'short' : has('M') ? 'numeric' : undefined,
    year: has('Y') ? 'numeric' : undefined,
    hour: has('HH') ? '2-digit' : /h/i.test(pattern) ? 'numeric' : undefined,
    minute: has('mm') ? '2-digit' : undefined,
    dayPeriod: has('h') ? dayPeriod : undefined,
    hourCycle: has('H') ? 'h23' : undefined,
  };
}
