import { linesOf, newestOf, withFirst } from './callout-records';

it.each([
  ['Room 4\r\n\r\nA fight\rQuickly', ['Room 4', 'A fight', 'Quickly']],
  ['\nRoom 4\n\r', ['Room 4']],
  [null, []],
])('reads the lines of %j', (message, lines) => {
  expect(linesOf({ id: 1, message })).toEqual(lines);
});

it('takes the highest id as a number', () => {
  expect(newestOf([{ id: '9' }, { id: '10' }, { id: '2' }])).toEqual({ id: '10' });
});

it('lists a callout once, with its new record first', () => {
  const attended = { id: '2', acknowledged: true };
  expect(withFirst([{ id: '1' }, { id: '2' }], attended)).toEqual([attended, { id: '1' }]);
});
