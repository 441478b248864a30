/*
 * Sorts small lists through one `SortDataService` and reads back their order. The first test keeps
 * its direction record between calls, as a table would between clicks; `sorted` wraps bare values
 * as rows with a single key. The lists given are copied, not changed, so the same `rows` can be
 * sorted again.
 */
import { TestBed } from '@angular/core/testing';
import { compareDatesIn } from './comparators';
import { SortDataService } from './sort-data-service';

describe('sorting of columns', () => {
  const service = TestBed.inject(SortDataService);
  // Each call gets a new direction record, so one doesn't turn the next round.
  const sorted = (values: unknown[], comparator?: Parameters<SortDataService['sortBy']>[3], isReverse = false) =>
    service
      .sortBy(
        values.map((value) => ({ value })),
        ['value'],
        { value: isReverse },
        comparator,
      )
      .map(({ value }) => value);

  it('turns the order round with each click on the same column', () => {
    const rows = [
      { name: 'Ben', year: 8 },
      { name: 'amara', year: 9 },
      { name: 'Cleo', year: 8 },
    ];
    // Year 8 ties Ben with Cleo, and the name decides. The second call finds `reverse.year` true
    // and flips both keys. `name` was no first key so far and has no entry, so the third call
    // starts upwards.
    const reverse = {};
    const names = (keys: string[]) => service.sortBy(rows, keys, reverse).map(({ name }) => name);
    expect(names(['year', 'name'])).toEqual(['Ben', 'Cleo', 'amara']);
    expect(names(['year', 'name'])).toEqual(['amara', 'Cleo', 'Ben']);
    expect(names(['name'])).toEqual(['amara', 'Ben', 'Cleo']);
  });

  it('compares numbers in texts, and leaves equal ones to the next column', () => {
    expect(sorted(['10', 9, '1.5'], service.compareNumbers)).toEqual(['1.5', 9, '10']);
    const rows = [
      { points: '2', name: 'B' },
      { points: '2', name: 'A' },
      { points: '1', name: 'C' },
    ];
    // One comparator serves both keys and tells points from names by a digit: '1' puts C first,
    // the two '2's give 0, and the names put A before B.
    const names = service.sortBy(rows, ['points', 'name'], {}, (a, b) =>
      typeof a.value === 'string' && /\d/.test(a.value) ? service.compareNumbers(a, b) : a.value < b.value ? -1 : 1,
    );
    expect(names.map(({ name }) => name)).toEqual(['C', 'A', 'B']);
  });

  it('puts what it cannot read at the end, and the rest in order', () => {
    expect(sorted(['10', '-', '2', null, '1'], service.compareNumbers)).toEqual(['1', '2', '10', '-', null]);
    expect(sorted(['14:00', 'later', '9:05'], compareDatesIn('HH:mm'))).toEqual(['9:05', '14:00', 'later']);
  });

  it('sorts dates by time and what is empty before them', () => {
    // Both '' and null count as -Infinity, so they tie and keep the order given.
    expect(sorted(['2024-03-05', '', '2023-12-31', null], service.compareDates)).toEqual([
      '',
      null,
      '2023-12-31',
      '2024-03-05',
    ]);
    const british = compareDatesIn('DD/MM/YYYY');
    expect(sorted(['05/03/2024', '31/12/2023'], british)).toEqual(['31/12/2023', '05/03/2024']);
    expect(sorted(['05/03/2024', '31/12/2023'], british, true)).toEqual(['05/03/2024', '31/12/2023']);
  });
});
