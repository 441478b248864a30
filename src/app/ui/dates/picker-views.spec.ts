/*
 * Checks the picker's logic without its component: which pages a pattern needs, which cells a page
 * draws, what a range leaves open and how values are read.
 */
import { dayjs } from './dates';
import { PageName, cellsOf, pagesOf, readValue } from './picker-views';

const date = (text: string) => dayjs(text);

// The pattern can narrow what is asked for: "HH:mm" has no years, so it starts at the hours of a
// day even from "decade".
it.each([
  ['YYYY-MM-DD', 'decade', 'minute', ['decade', 'year', 'month']],
  ['YYYY-MM-DD HH:mm', 'decade', 'minute', ['decade', 'year', 'month', 'day', 'hour']],
  ['YYYY-MM-DD HH:mm', 'day', 'minute', ['day', 'hour']],
  ['HH:mm', 'decade', 'minute', ['day', 'hour']],
  ['YYYY-MM', 'year', 'minute', ['year']],
] as const)('goes for %s from %s to %s through %j', (format, broadest, finest, names) => {
  expect(pagesOf(format, broadest, finest)).toEqual(names);
});

// 1 February 2026 is a Sunday, so its Monday grid starts six days earlier, on 26 January; in 2027
// it is a Monday and comes first. A decade has one extra year at either end.
it.each<[PageName, string, string, string, number]>([
  ['decade', '2026-02-14', '2019', '2030', 12],
  ['year', '2026-02-14', 'Jan', 'Dec', 12],
  ['month', '2026-02-14', '26', '8', 42],
  ['month', '2027-02-14', '1', '14', 42],
  ['day', '2026-02-14', '00:00', '23:00', 24],
  ['hour', '2026-02-14 10:20', '10:00', '10:45', 4],
])('draws the page of a %s around %s from %s to %s', (page, at, first, last, count) => {
  const cells = cellsOf(page, date(at), null, { min: null, max: null }, 15);
  expect([cells[0].label, cells.at(-1)!.label, cells.length]).toEqual([first, last, count]);
});

// Bounds are compared by day here, so the 10th stays open although the minimum is 14:00.
it('offers the day of a bound whole, and nothing beyond', () => {
  const range = { min: date('2026-02-10 14:00'), max: date('2026-02-12 09:00') };
  const cells = cellsOf('month', date('2026-02-14'), date('2026-02-11 10:00'), range, 5);
  expect(cells.filter(({ isDisabled }) => !isDisabled).map(({ label }) => label)).toEqual(['10', '11', '12']);
  expect(cells.filter(({ isChosen }) => isChosen).map(({ label }) => label)).toEqual(['11']);
});

// Compared to the minute, because the seconds come from the current time.
it('reads a value in its own pattern or the server’s, and a time as one of today', () => {
  expect(readValue('05/03/2024', 'DD/MM/YYYY')!.format('YYYY-MM-DD')).toBe('2024-03-05');
  expect(readValue('2024-03-05 09:10', 'DD/MM/YYYY')!.format('YYYY-MM-DD HH:mm')).toBe('2024-03-05 09:10');
  expect(readValue('2024-03-05 09:10', 'HH:mm')!.isSame(dayjs().hour(9).minute(10), 'minute')).toBe(true);
  expect(readValue('soon', 'DD/MM/YYYY')).toBeNull();
});
