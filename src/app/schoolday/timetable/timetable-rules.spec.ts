import { TimetableDay, isUnderWay, offeredWeeks, rowsOfDay } from './timetable-rules';

const period = (id: number, start_time?: string) => ({ id, start_time, end_time: start_time && 'later' });
const day = (periods: TimetableDay['periods'], ...ids: number[]): TimetableDay => ({
  name: 'Monday',
  periods,
  lessons: ids.map((period_id) => ({ period_id })),
});

describe('the weeks offered', () => {
  const empty = { name: 'A', days: [day([])] };
  const [first, second] = [1, 2].map((id) => ({ name: 'A', days: [day([period(id)])] }));
  const other = { name: 'B', days: null };

  it.each([
    ['the first of a name with periods', [empty, other, first, second], [first, other]],
    ['the first of a name if none has any', [empty, { name: 'A' }], [empty]],
    ['none without weeks', null, []],
  ])('are %s', (_, weeks, offered) => expect(offeredWeeks(weeks)).toEqual(offered));
});

describe("a day's rows", () => {
  it.each([
    ['join periods of equal times', [day([period(1, '9:05')], 1), day([period(7, '9:05')], 7)], [[1, 7]]],
    [
      'stand by their start, those without one last',
      [day([period(1), period(2, '10:00'), period(3, '9:05')], 1, 2, 3)],
      [[3], [2], [1]],
    ],
    [
      'keep apart periods that share only an id',
      [day([period(1, '9:05')], 1), day([period(1, '10:00')], 1)],
      [
        [1, undefined],
        [undefined, 1],
      ],
    ],
    [
      'find a lesson whose period is named by a text',
      [{ ...day([period(6, '9:05')]), lessons: [{ period_id: '6' }] }],
      [['6']],
    ],
    ['have a line for a timetable without that day', [undefined, day([period(1, '9:05')], 1)], [[undefined, 1]]],
  ])('%s', (_, days, lessons) => {
    const before = structuredClone(days);
    expect(rowsOfDay(days).map((row) => row.lessons.map((lesson) => lesson?.period_id))).toEqual(lessons);
    expect(days).toEqual(before);
  });
});

it('counts the first and the last minute to a period', () => {
  const isAt = (minute: number) =>
    isUnderWay({ start_time: '9:05', end_time: '09:50:00' }, new Date(2026, 0, 1, 9, minute, 30));
  expect([4, 5, 50, 51].map(isAt)).toEqual([false, true, true, false]);
  expect(isUnderWay({}, new Date())).toBe(false);
});
