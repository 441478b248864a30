/*
 * Checks how sent entries are prepared, sorted and filtered by source.
 */
import { byStart, filterBySource, prepareEntry } from './calendar-entries';

it.each([
  ['2024-03-05', new Date(2024, 2, 5)],
  ['2024-03-05 09:30', new Date(2024, 2, 5, 9, 30)],
  ['2024-03-05 09:30:15', new Date(2024, 2, 5, 9, 30, 15)],
])('reads %s by the clock on the wall', (start_date, startsAt) => {
  // The line break turns into a tag that survives, while a `<` that opens no tag is escaped.
  expect(prepareEntry({ event_id: 1, start_date, notes: 'Ages <7\n<https://a.example>' })).toMatchObject({
    startsAt,
    notes: 'Ages &lt;7<br>&lt;https://a.example>',
  });
});

it('orders entries by their start, also around one without a date', () => {
  const starts = ['2024-03-06', 'soon', '2024-03-05', '2024-03-06', '2024-03-04'];
  const entries = starts.map((start_date, event_id) => prepareEntry({ event_id, start_date }));
  // Ids are places in the list: 0 and 3 share a date and keep their order, and 1, whose date can't
  // be read, goes last.
  expect(byStart(entries).map(({ event_id }) => event_id)).toEqual([4, 2, 0, 3, 1]);
});

it.each([
  [[], []],
  [['Other'], ['Other', 'Fixtures', null]],
  [
    ['SIMS', 'Quorvel'],
    ['SIMS', 'Quorvel'],
  ],
])('shows for the sources %j the entries of %j', (chosen, shown) => {
  // `Fixtures` and null are no known sources, so both count as `Other`.
  const entries = ['SIMS', 'Quorvel', 'Other', 'Fixtures', null].map((source) => prepareEntry({ event_id: 1, source }));
  expect(filterBySource(entries, chosen).map(({ source }) => source)).toEqual(shown);
});
