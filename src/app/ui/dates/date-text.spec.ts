/*
 * Checks that complete school dates turn day first, while impossible days, longer texts, empty
 * text and null come back unchanged.
 */
import { showDateText } from './date-text';

describe('a date that comes as text', () => {
  it.each([
    ['2026-11-25', '25/11/2026'],
    ['2026-11-25 16:40:00', '25/11/2026 16:40'],
    ['2026-11-25T16:40', '25/11/2026 16:40'],
    ['2026-02-31', '2026-02-31'],
    ['2026-11-25 or later', '2026-11-25 or later'],
    ['25 Nov, 4 pm', '25 Nov, 4 pm'],
    ['', ''],
    [null, null],
  ])('%s is shown as %s', (text, shown) => expect(showDateText(text)).toBe(shown));
});
