import { answersOf, lacksAnswer } from './form-fields';

it('sends the answers that were given, in the order of the form', () => {
  const fields = ['0', '', null, undefined, 'Yes'].map((value, id) => ({ id, type: 'text', value }));
  expect(answersOf(fields)).toEqual([
    { id: 0, value: '0' },
    { id: 4, value: 'Yes' },
  ]);
});

it.each([
  ['choice', null, true],
  ['email', 'no at sign', false],
  ['paragraph', null, false],
  ['signature', null, false],
])('holds up a required %s answered with %j: %s', (type, value, isHeld) => {
  expect(lacksAnswer({ type, value, required: true })).toBe(isHeld);
});
