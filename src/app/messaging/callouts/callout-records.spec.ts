import { linesOf, withFirst, withRead } from './callout-records';

it.each([
  ['Room 4\r\n\r\nA fight\rQuickly', ['Room 4', 'A fight', 'Quickly']],
  ['\nRoom 4\n\r', ['Room 4']],
  [null, []],
])('reads the lines of %j', (message, lines) => {
  expect(linesOf({ id: 1, message })).toEqual(lines);
});

it('lists all that are new, the highest id as a number first, and the others as they were read', () => {
  const attended = { id: '2', acknowledged: true };
  const listed = withRead([{ id: 2 }, { id: 1 }], [{ id: '9' }, attended, { id: '10' }]);
  expect(listed).toEqual([{ id: '10' }, { id: '9' }, attended, { id: 1 }]);
});

it('lists a callout once, with its new record first', () => {
  const attended = { id: '2', acknowledged: true };
  expect(withFirst([{ id: '1' }, { id: '2' }], attended)).toEqual([attended, { id: '1' }]);
});
