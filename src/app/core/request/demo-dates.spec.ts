/*
 * Checks how `shiftDemoDates` moves a demo answer's dates to the present in its three ways: by
 * whole fortnights, by days and by school days. Each case passes its own `now`, so the results do
 * not depend on the day of the run.
 */
import { shiftDemoDates } from './demo-dates';

/**
 * A Monday, so the distance to `now` in days also shows the place in the week.
 */
const written = '2026-09-07';

// Only whole fortnights count. September 23 is 16 days on and moves dates by 14; September 30 is
// 23 days on and still moves them by 14. August 26 is 12 days before, which rounds down to a full
// fortnight back.
it.each([
  ['the written week itself', '2026-09-09', '2026-09-08'],
  ['two weeks on', '2026-09-23', '2026-09-22'],
  ['an odd week, which keeps the timetable week of the last one', '2026-09-30', '2026-09-22'],
  ['a clock that is behind', '2026-08-26', '2026-08-25'],
])('moves dates with the calendar: %s', (_name, now, lesson) => {
  const reply = shiftDemoDates({ written, result: { lesson: '2026-09-08' } } as never, new Date(`${now}T09:00:00`));
  expect(reply.result!['lesson']).toBe(lesson);
});

// Counted by single days, October 2 is 25 days after the written Monday, so September 8 becomes
// October 3.
it('keeps what is due "tomorrow" on tomorrow, a Saturday too', () => {
  const reply = { written, movesBy: 'day', result: { due: '2026-09-08' } };
  expect(shiftDemoDates(reply as never, new Date('2026-10-02T09:00:00')).result).toEqual({ due: '2026-10-03' });
});

// The written dates lie -1, 0, 1 and 5 school days from the written Monday. From Friday, October
// 2, one school day on is Monday the 5th and five are Friday the 9th. Sunday the 4th counts as
// that Friday, except that a distance of 0 gives today itself.
it.each([
  ['the next school day stays tomorrow', '2026-09-30', ['2026-09-29', '2026-09-30', '2026-10-01', '2026-10-07']],
  ['the next lessons skip the weekend', '2026-10-02', ['2026-10-01', '2026-10-02', '2026-10-05', '2026-10-09']],
  ['a Sunday is today too', '2026-10-04', ['2026-10-01', '2026-10-04', '2026-10-05', '2026-10-09']],
])('moves dates by school days where an answer is read against today: %s', (_name, now, days) => {
  const reply = {
    written,
    movesBy: 'school day',
    result: { days: ['2026-09-04', written, '2026-09-08', '2026-09-14'] },
  };
  expect(shiftDemoDates(reply as never, new Date(`${now}T09:00:00`)).result).toEqual({ days });
});

// The clock is exactly 14 days on. `at` keeps its time because only the leading date is replaced,
// a list's members are judged by the list's name, and `text` stays because it does not begin with
// a date.
it('keeps times, and leaves birthdays and texts alone', () => {
  const result = {
    at: '2026-09-08 10:05:00',
    days: ['2026-09-08'],
    date_of_birth: '2014-02-28',
    text: 'On 2026-09-08 we meet',
  };
  const reply = shiftDemoDates({ written, result } as never, new Date('2026-09-21T00:00:00'));
  expect(reply.result).toEqual({ ...result, at: '2026-09-22 10:05:00', days: ['2026-09-22'] });
});
