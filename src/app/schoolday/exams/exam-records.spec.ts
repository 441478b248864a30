/*
 * Checks how exam times are read, whether fixed or free text, and how the countdown rounds.
 */
import { MINUTE, prepareTimetableDate, timeLeft } from './exam-records';

describe('an exam', () => {
  it.each([
    ['2024-05-14 09:00', '14 May 2024', '9:00 AM'],
    ['2024-05-14 13:30:00', '14 May 2024', '1:30 PM'],
    ['', undefined, 'TBA'],
    [null, undefined, 'TBA'],
    ['In the week of 13 May', undefined, 'In the week of 13 May'],
  ])('at "%s" shows %s over %s', (datetime, date, hour) => {
    const [entry] = prepareTimetableDate([{ datetime }], 'TBA');
    // The last item checks that `datetime` is a number just when there is a date to show.
    expect([entry.date, entry.hour, entry.datetime !== null]).toEqual([date, hour, !!date]);
  });

  // 89.99 minutes round up to 90, an hour and a half; 1501 is 1440 + 60 + 1, one of each unit.
  it.each([
    [89.99, [0, 1, 30]],
    [1501, [1, 1, 1]],
    [-5, [0, 0, 0]],
  ])('in %d minutes is counted down as %j', (minutes, left) => {
    expect(Object.values(timeLeft(minutes * MINUTE))).toEqual(left);
  });
});
