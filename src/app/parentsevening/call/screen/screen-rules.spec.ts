/*
 * Checks the pure functions behind the call's screen: times put into words, and tiles shared out
 * over an area.
 */
import { countdownText, lengthText } from './time-texts';
import { getVideoGridParam } from './video-grid';

const [SECOND, MINUTE, HOUR, DAY] = [1_000, 60_000, 3_600_000, 86_400_000];

describe("a call's screen", () => {
  // The last two rows both read "30 seconds", yet only 30_000 is red, because the limit is
  // compared in milliseconds and not in the rounded seconds.
  it.each([
    [2 * DAY + 3 * SECOND, '2 days 0 hours 0 minutes', '3 seconds', false],
    [40 * DAY + 2 * HOUR + MINUTE, '40 days 2 hours 1 minute', '0 seconds', false],
    [DAY + 5 * MINUTE, '1 day 0 hours 5 minutes', '0 seconds', false],
    [HOUR + SECOND, '1 hour 0 minutes', '1 second', false],
    [30_001, '', '30 seconds', false],
    [30_000, '', '30 seconds', true],
  ])('counts down from %i ms', (time, lead, seconds, isRed) => {
    expect(countdownText(time)).toEqual({ lead, seconds, isRed });
  });

  it("words a slot's length", () => {
    // Less than a minute and NaN both end as empty text, since zero and NaN parts are dropped.
    const texts = [59 * SECOND, MINUTE, HOUR, 2 * HOUR + 5 * MINUTE, NaN].map((time) => lengthText(time));
    expect(texts).toEqual(['', '1 minute', '1 hour', '2 hours 5 minutes', '']);
  });

  it('lays more tiles along the longer side', () => {
    const grids = [0, 1, 2, 3, 4, 5, 6, 7, 9, 10, 12].map((count) => getVideoGridParam(count, false));
    expect(grids.map(({ cols, rows }) => `${cols}x${rows}`).join(' ')).toBe(
      '1x1 1x1 2x1 2x2 2x2 3x2 3x2 3x3 3x3 4x3 4x3',
    );
    expect(getVideoGridParam(2, true)).toEqual({ cols: 1, rows: 2, maxWidth: '100.00%', maxHeight: '50.00%' });
  });
});
