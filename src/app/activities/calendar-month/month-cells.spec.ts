/*
 * Checks which days a month shows, which of them an entry marks, and how they relate to today.
 */
import { monthCells } from './month-cells';

const march = new Date(2027, 2, 10);

it('shows whole weeks, and no week of another month alone', () => {
  const labels = monthCells(march, []).map(({ label }) => label);
  // March 2027 starts on a Monday, so 31 days and four of April fill 35 cells; a sixth week would
  // be all April. August 2026 starts on a Saturday, and its 31st needs that sixth week.
  expect([labels.length, labels[0], labels.at(-1)]).toEqual([35, '1', '4']);
  expect(monthCells(new Date(2026, 7, 31), [])).toHaveLength(42);
});

// An end at midnight still touches the day it opens. An unreadable start fails each comparison, so
// that entry marks nothing.
it.each([
  ['an hour', '2027-03-10T09:00', '2027-03-10T10:00', ['10']],
  ['a night', '2027-03-10T22:00', '2027-03-11T07:00', ['10', '11']],
  ['all of two days', '2027-03-10T00:00', '2027-03-11T00:00', ['10', '11']],
  ['the weeks before', '2027-02-10T09:00', '2027-03-02T09:00', ['1', '2']],
  ['an end before its start', '2027-03-10T09:00', '2027-03-08T10:00', ['10']],
  ['an entry without an end', '2027-03-10T09:00', '', ['10']],
  ['an entry without a start', '', '2027-03-10T09:00', []],
])('marks each day that %s touches', (_name, start, end, days) => {
  const cells = monthCells(march, [{ startsAt: new Date(start), endsAt: new Date(end) }]);
  expect(cells.filter(({ events }) => events.length).map(({ label }) => label)).toEqual(days);
});

it('knows today from the days before and after', () => {
  // Cells 8 to 10 are 9 to 11 March. One minute before midnight, the 11th is still future: days
  // are compared, not hours.
  const cells = monthCells(march, [], new Date(2027, 2, 10, 23, 59)).slice(8, 11);
  expect(cells.map(({ isPast, isToday, isFuture }) => [isPast, isToday, isFuture])).toEqual([
    [true, false, false],
    [false, true, false],
    [false, false, true],
  ]);
});
