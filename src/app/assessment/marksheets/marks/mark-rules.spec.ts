import { fieldOf, isValidValue, isWrong, mistakeOf, readTyped, readValue } from './mark-rules';
import { ColumnType, MarkValue, MarksView, MarksheetCell } from './marksheet-records';
import { generateMarksheets } from './marksheet-rows';
import { BY_NAME, SortedMarks } from './sort-marks';
import { nextPlace, tabColumns } from './tab-walk';

const cell = (type: ColumnType, more?: Partial<MarksheetCell>): MarksheetCell => ({
  id: 1,
  column_id: 1,
  heading: '',
  type,
  is_editable: true,
  value: null,
  stored: null,
  replaced: [],
  ...more,
});
const grade = cell('G', { gradeset_id: 1, gradeset: [{ value: 'A' }] });
const test = cell('I', { min_value: '0', max_value: 60 });
const date = cell('D', { is_fixed: true });

it.each<[MarksheetCell, MarkValue, MarkValue]>([
  [test, '0', 0],
  [test, '12.7', 12],
  [test, 'Abs', 'Abs'],
  [test, '5a', '5a'],
  [test, '', ''],
  [cell('F'), '1.50', 1.5],
  [cell('D'), '7', 7],
  [date, '05/03/2024 00:00:00', '05/03/2024'],
  [date, 'soon', 'soon'],
  [grade, '7', '7'],
])('reads a value by its column’s type (%#)', (column, value, read) => {
  expect(readValue(value, column)).toBe(read);
});

it.each<[MarksheetCell, MarkValue[], MarkValue[]]>([
  [cell('R'), ['0/0', '12/11', '-3/5', ''], ['12/12', '05/3', '100/1']],
  [test, [0, 60, null], [-1, 61, '1.5', '?']],
  [cell('F', { max_value: 1 }), ['-2.5', 3], ['.5', '1e2']],
  [grade, ['A'], ['a', 'Z']],
  [cell('C'), ['x'.repeat(1000)], ['x'.repeat(1001)]],
])('checks a value by its column’s rules (%#)', (column, right, wrong) => {
  expect([...right, ...wrong].filter((value) => isValidValue(value, column, 'grid'))).toEqual(right);
});

it('reads what is typed differently in the two views', () => {
  const both = (text: string, column: MarksheetCell) => [
    readTyped(text, column, 'grid'),
    readTyped(text, column, 'learner'),
  ];
  expect(both('a', grade)).toEqual(['A', 'a']);
  expect(both('', test)).toEqual(['', null]);
  expect(both('7', cell('A'))).toEqual(['7', 7]);
});

it.each<MarksView>(['grid', 'learner'])('has no field for dates and fixed grades in the view "%s"', (view) => {
  const closed = [date, { ...grade, is_fixed: true }, cell('G')];
  expect([...closed, grade].map((column) => fieldOf(column, view))).toEqual([null, null, null, 'text']);
});

it.each<[MarksheetCell, MarkValue, string, object?]>([
  [test, 61, '0 – 60'],
  [test, 1.5, 'MARKSHEET.WHOLE_NUMBERS'],
  [cell('D', { max_value: 5 }), 6, '≤ 5'],
  [cell('R'), '12/03', 'MARKSHEET.AGE'],
  [cell('F'), '7,5', 'MARKSHEET.NUMBERS'],
  [cell('C'), 'long'.repeat(300), 'COMMUNICATOR.CHARACTERS_USED', { COUNT: 1200, LIMIT: 1000 }],
])('tells what is wrong with a value (%#)', (column, value, text, params) => {
  expect(mistakeOf({ ...column, value })).toEqual({ text, params });
});

it.each<[MarksheetCell, MarkValue]>([
  [test, 'Abs'],
  [test, 75],
  [cell('R'), '16+'],
  [cell('C'), 'long'.repeat(300)],
])('lets an odd value of the school’s own pass, but not the user’s (%#)', (column, value) => {
  expect([value, null].map((stored) => isWrong({ ...column, value, stored }, 'grid'))).toEqual([false, true]);
});

const rowsOf = (column: MarksheetCell, values: Partial<MarksheetCell>[]) =>
  generateMarksheets({
    name: '',
    is_complete: false,
    columns: [column],
    learners: values.map((value, index) => ({
      id: `${index}`,
      forename: '',
      surname: 'bAc'[index],
      column_values: [
        { column_id: 99, value: 'of no column' },
        { column_id: '1', value: null, ...value },
      ],
    })),
  });

it('writes white on dark colours, and leaves out a colour that is none', () => {
  const rows = rowsOf(
    test,
    ['#808080', '#818181', 'url(x)'].map((formula_colour) => ({ formula_colour })),
  );
  expect(rows.map(({ column_values: [one] }) => [one.formula_colour, one.formula_text_colour])).toEqual([
    ['#808080', '#ffffff'],
    ['#818181', undefined],
    [undefined, undefined],
  ]);
});

it('sorts typed numbers by size, ties in the marksheet’s order, and names downwards after a column', () => {
  const sorted = new SortedMarks(rowsOf(cell('F'), [{ value: '1.5' }, { value: '1.25' }, { value: 1.5 }]), [cell('F')]);
  const orders = ['0', '0', BY_NAME, BY_NAME].map((key) => {
    sorted.requestSort(key);
    return sorted.items.map(({ id }) => id).join('');
  });
  expect(orders).toEqual(['102', '021', '201', '102']);
});

it('walks down the columns in the order of their ids', () => {
  const order = tabColumns([cell('I', { id: '10' }), date, cell('C', { id: '9' })]);
  expect(order).toEqual([2, 0]);
  expect(nextPlace({ row: 1, column: 2 }, 1, 2, order)).toEqual({ row: 0, column: 0 });
  expect(nextPlace({ row: 0, column: 0 }, -1, 2, order)).toEqual({ row: 1, column: 2 });
  expect(nextPlace({ row: 1, column: 0 }, 1, 2, order)).toBeNull();
  expect(nextPlace({ row: 0, column: 2 }, -1, 2, order)).toBeNull();
});
