/*
 * Checks the bounds against a fixed today, so the results don't depend on the clock.
 */
import { rangeBounds } from './range-bounds';

describe('rangeBounds', () => {
  const today = '2026-06-01';

  // Both ends count: 60 days from 1 March end 59 days later, on 29 April. From 20 May they would
  // pass today, so today is the limit.
  it.each([
    ['2026-03-01', null, 60, { minFrom: null, maxFrom: today, minTo: '2026-03-01', maxTo: '2026-04-29' }],
    ['2026-05-20', null, 60, { minFrom: null, maxFrom: today, minTo: '2026-05-20', maxTo: today }],
    [null, '2026-04-29', 60, { minFrom: '2026-03-01', maxFrom: '2026-04-29', minTo: null, maxTo: today }],
    ['2025-01-01', '2025-02-01', null, { minFrom: null, maxFrom: '2025-02-01', minTo: '2025-01-01', maxTo: today }],
  ])('from %s to %s, at most %s days', (from, to, days, bounds) => {
    expect(rangeBounds(from, to, days, today)).toEqual(bounds);
  });
});
