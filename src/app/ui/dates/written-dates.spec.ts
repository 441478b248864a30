/*
 * Checks `dateWriterOf` on one fixed moment: patterns with words follow the language's own order,
 * while those in numbers alone keep their form.
 */
import { LibraryPattern } from './date-formats';
import { dayjs } from './dates';
import { dateWriterOf } from './written-dates';

/**
 * A one-digit day and an afternoon hour let padding and the clock show: 9 or 09, 3:05 or 15:05.
 */
const at = dayjs('2026-11-09 15:05');

it.each<[string, LibraryPattern, string]>([
  ['de', 'dddd MMM D, YYYY', 'Montag, 9. Nov. 2026'],
  ['es', 'dddd, D MMMM', 'lunes, 9 de noviembre'],
  ['ja', 'dddd, D MMMM YYYY', '2026年11月9日月曜日'],
  ['de', 'ha', '15 Uhr'],
  ['hi', 'h:mm a dddd, D MMMM', 'सोमवार, 9 नवंबर को दोपहर 3:05 बजे'],
  // The calendar and the digits of the rest of the client.
  ['th', 'MMMM YYYY', 'พฤศจิกายน 2026'],
  ['fa', 'D MMMM', '9 نوامبر'],
  // Numbers alone stay as they are everywhere.
  ['ja', 'DD/MM/YYYY HH:mm', '09/11/2026 15:05'],
])('in %s writes %s as %s', (language, pattern, text) => {
  expect(dateWriterOf(language)(at, pattern)).toBe(text);
});

it('keeps 24 hours where the pattern has them, and leaves the clock to the language otherwise', () => {
  expect(dateWriterOf('hi')(at, 'D MMM, HH:mm')).toMatch(/15:05/);
  expect(dateWriterOf('hi')(at, 'D MMM, h:mm a')).toMatch(/3:05/);
  // The same pattern as for Hindi, yet 15:05: "h" sets no `hourCycle`, so German keeps its own.
  expect(dateWriterOf('de')(at, 'D MMM, h:mm a')).toMatch(/15:05/);
});
