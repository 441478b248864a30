import { poundsOf, reshapeAccount } from './catering-api';

it.each([
  [-3.5, '£-3.50'],
  [1234, '£1234.00'],
  [0, '£0.00'],
  ['2.4', '£2.40'],
  ['free', '-'],
  [null, '-'],
])('writes %j as %s', (amount, text) => expect(poundsOf(amount)).toBe(text));

it('reads a purchase by the clock on the wall, and keeps a date that it cannot read', () => {
  const transactions = ['2026-07-01 12:35:10', 'last week', null].map((date, id) => ({ id, date }));
  expect(reshapeAccount({ transactions }).transactions?.map(({ date }) => date)).toEqual([
    new Date(2026, 6, 1, 12, 35, 10).getTime(),
    'last week',
    '',
  ]);
});
