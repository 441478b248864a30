import { defaultMarkFor, markOf, mealOfMark, periodTaken } from './registers-marks';

const defaults = { defaultMark: '/', defaultMarkAM: 'A', defaultMarkPM: 'P' };

it.each([
  ['Lesson', '-', 'Period 3', '/'],
  ['Lesson', 'L', 'Period 3', null],
  ['SessionAM', '-', '1:AM', 'A'],
  ['SessionAM', '-', 'Registration', null],
  ['SessionPM', '-', '2:PM', 'P'],
  ['SessionPM', '-', '1:AM', null],
] as const)('gives an unmarked learner the default: %s, "%s" in "%s" is %s', (type, mark, name, expected) => {
  expect(defaultMarkFor(type, { period_id: 1, mark, name }, defaults)).toBe(expected);
});

it.each([
  [
    'the requested one',
    [
      { id: 1, name: 'A' },
      { id: 2, name: 'B', is_requested: true },
    ],
    2,
  ],
  ['a single one, unasked', [{ id: 7, name: 'A' }], 7],
  [
    'none of several',
    [
      { id: 1, name: 'A' },
      { id: 2, name: 'B' },
    ],
    null,
  ],
  ['the id before the register’s own, without periods', [], 41],
])('takes %s', (_case, periods, expected) => {
  expect(periodTaken({ id: '42', periods })).toBe(expected);
});

it.each([
  ['a code with a meal', 'L', 3],
  ['a code with the learner’s own meal', '/', 5],
  ['a code that has none', 'N', null],
  ['an unknown code', 'X', null],
  ['no code', '', null],
])('lets the meal follow %s', (_case, code, expected) => {
  const codes = { l: { meal_type: { id: 3, source: 'Code' } }, '/': { meal_type: { source: 'Default' } }, n: {} };
  expect(mealOfMark(code, codes, { default_type_id: 5 })).toBe(expected);
});

it('finds a mark whose period is named by a text', () => {
  const marks = [{ period_id: '41', mark: 'L' }];
  expect(markOf({ id: 1, forename: 'Isaac', surname: 'Osei', marks }, 41)?.mark).toBe('L');
});
