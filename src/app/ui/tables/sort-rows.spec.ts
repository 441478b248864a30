/*
 * Checks `sortRows` with the comparators handed in directly, where the direction is an argument
 * and nothing is remembered between calls.
 */
import { Comparator, compareDates, compareDatesIn, compareNumbers } from './comparators';
import { SortDirection, sortRows } from './sort-rows';

describe('sorting of rows', () => {
  const sorted = (values: unknown[], compare: Comparator, direction: SortDirection = 'asc') =>
    sortRows(values, [{ value: (value) => value, compare }], direction);

  it('leaves equal rows to the next step, in both directions', () => {
    const rows = [
      { name: 'Cleo', points: '2' },
      { name: 'Ben', points: '10' },
      { name: 'amara', points: 2 },
    ];
    // Both '2' and 2 read as 2, so Cleo and amara tie and go by name, in the natural order for
    // want of a comparator. Downwards the sign flips that step too, so Cleo comes before amara.
    const names = (direction: SortDirection) =>
      sortRows(
        rows,
        [{ value: (row) => row.points, compare: compareNumbers }, { value: (row) => row.name }],
        direction,
      ).map(({ name }) => name);
    expect(names('asc')).toEqual(['amara', 'Cleo', 'Ben']);
    expect(names('desc')).toEqual(['Ben', 'Cleo', 'amara']);
  });

  it('compares numbers in texts', () => {
    expect(sorted(['10', 9, '1.5'], compareNumbers)).toEqual(['1.5', 9, '10']);
  });

  it('puts what it cannot read at the end, and the rest in order', () => {
    // '-' and null both count as Infinity and keep their order. Sorted downwards they would come
    // first, since the sign turns every comparison round.
    expect(sorted(['10', '-', '2', null, '1'], compareNumbers)).toEqual(['1', '2', '10', '-', null]);
    expect(sorted(['14:00', 'later', '9:05'], compareDatesIn('HH:mm'))).toEqual(['9:05', '14:00', 'later']);
  });

  it('sorts dates by time and what is empty before them', () => {
    expect(sorted(['2024-03-05', '', '2023-12-31', null], compareDates)).toEqual([
      '',
      null,
      '2023-12-31',
      '2024-03-05',
    ]);
    // The day leads in this pattern, so comparing the bare texts would put '05/03/2024' before
    // '31/12/2023'; the dates read give the opposite.
    const british = compareDatesIn('DD/MM/YYYY');
    expect(sorted(['05/03/2024', '31/12/2023'], british)).toEqual(['31/12/2023', '05/03/2024']);
    expect(sorted(['05/03/2024', '31/12/2023'], british, 'desc')).toEqual(['05/03/2024', '31/12/2023']);
  });
});
