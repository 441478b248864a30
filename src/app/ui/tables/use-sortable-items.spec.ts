/*
 * Presses columns of `useSortableItems` and reads `items` after each press, since the rows are
 * sorted when they are read. The getters handed in return either the shared `rows` or a list that
 * a test replaces, which shows when an order is kept and when it is worked out anew.
 */
import { compareDates, compareNumbers, compareTexts } from './comparators';
import { SortState, useSortableItems } from './use-sortable-items';

describe('rows sorted by their heads', () => {
  const rows = [
    { id: 1, name: 'ben', points: '10', due: '2025-03-01' },
    { id: 2, name: 'Amara', points: '9', due: '2025-01-01' },
    { id: 3, name: undefined, points: '9', due: undefined },
  ];
  const columns = {
    due: { compare: compareDates },
    name: { compare: compareTexts },
    points: { compare: compareNumbers },
  };
  // The first order counts as a press, so another press on `due` would sort downwards.
  const create = () => useSortableItems(() => rows, { key: 'due', columns });
  const ids = ({ items }: ReturnType<typeof create>) => items.map(({ id }) => id);

  it('starts each column with its least value, and turns the same one round', () => {
    const sorted = create();
    expect(ids(sorted)).toEqual([3, 2, 1]);
    sorted.requestSort('name');
    expect([ids(sorted), sorted.getDirection('name'), sorted.getDirection('due')]).toEqual([
      [3, 2, 1],
      'asc',
      undefined,
    ]);
    sorted.requestSort('name');
    expect([ids(sorted), sorted.getDirection('name')]).toEqual([[1, 2, 3], 'desc']);
    sorted.requestSort('points');
    // Rows 2 and 3 tie at 9 and stay as the sort by name left them, since a new order starts from
    // the last one.
    expect(ids(sorted)).toEqual([2, 3, 1]);
    expect(rows.map(({ id }) => id)).toEqual([1, 2, 3]);
  });

  it.each([
    [false, 'desc'],
    [true, 'asc'],
  ])('starts a column afresh after another: %s', (startsAfresh, direction) => {
    // Sorting by `name` at the start marks it to go downwards next. With `startsAfresh`, the press
    // on `id` clears that mark, so `name` goes upwards again.
    const sorted = useSortableItems(() => rows, { key: 'name', startsAfresh });
    sorted.requestSort('id');
    sorted.requestSort('name');
    expect(sorted.getDirection('name')).toBe(direction);
  });

  it('breaks ties by other columns, each in its own way', () => {
    // The tie at 9 goes to `name` with its own `compareTexts`, which puts the missing name of row
    // 3 before Amara. The natural order would put it after her.
    const points = { compare: compareNumbers, thenBy: ['name'] };
    const sorted = useSortableItems(() => rows, { key: 'points', columns: { ...columns, points } });
    expect(ids(sorted)).toEqual([3, 2, 1]);
    sorted.requestSort('points');
    expect(ids(sorted)).toEqual([1, 2, 3]);
  });

  it('sorts reloaded rows, and those of the next table, as the user left them', () => {
    const state: SortState = { reverse: { id: true } };
    let loaded = rows.slice(0, 2);
    const sorted = useSortableItems(() => loaded, { state });
    expect(ids(sorted)).toEqual([1, 2]);
    sorted.requestSort('id');
    // Clones are other objects, so the rows are sorted again, by the `id` downwards that `state`
    // holds. That key also wins over the `name` that the next table asks for.
    loaded = structuredClone(rows);
    expect(ids(sorted)).toEqual([3, 2, 1]);
    expect(ids(useSortableItems(() => rows, { key: 'name', state }))).toEqual([3, 2, 1]);
  });

  // Edits and extends the shared `rows`, so it comes after the tests that count on them as they
  // were.
  it('keeps a row in its place while it is edited, and takes in new ones', () => {
    const sorted = create();
    expect(ids(sorted)).toEqual([3, 2, 1]);
    rows[1].due = '2025-12-01';
    expect(ids(sorted)).toEqual([3, 2, 1]);
    // One row more makes it another list, so all are sorted again and row 2 moves to its new date.
    rows.push({ id: 4, name: 'Cleo', points: '1', due: '2025-02-01' });
    expect(ids(sorted)).toEqual([3, 4, 1, 2]);
  });
});
