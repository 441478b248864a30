import { utcTime, weeklyDates } from './test-times';

describe('the times of medical tests', () => {
  it.each([
    ['2021-03-08 09:00', 3, ['2021-03-08 09:00', '2021-03-15 09:00', '2021-03-22 09:00']],
    ['2021-03-21 01:30', 3, ['2021-03-21 01:30', '2021-03-28 01:30', '2021-04-04 01:30']],
    ['2021-10-25 09:00', 2, ['2021-10-25 09:00', '2021-11-01 09:00']],
    ['2021-12-27 23:55', 2, ['2021-12-27 23:55', '2022-01-03 23:55']],
    ['2021-03-08 09:00', 0, []],
  ])('follow %s for %i weeks at the same time of day', (start, weeks, dates) => {
    expect(weeklyDates(start, weeks)).toEqual(dates);
  });

  it.each([
    ['2021-06-08T09:05:00+02:00', '07:05'],
    ['2021-06-08T23:30:00Z', '23:30'],
    ['2021-06-08 09:05:00', '09:05'],
    ['2021-06-08 9:05', '09:05'],
    ['soon', ''],
    [undefined, ''],
  ])('show %s in an overview as "%s"', (value, shown) => {
    expect(utcTime(value)).toBe(shown);
  });
});
