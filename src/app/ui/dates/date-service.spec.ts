/*
 * Checks dates from text to screen: reading, writing through the pipe, pattern names and ages. The
 * translator is a stub that returns the key and the count, so ages are compared as keys, not as
 * words.
 */
import { TestBed } from '@angular/core/testing';
import { LanguageService } from '../../core/i18n/language-service';
import { DateFilter } from './date-filter';
import { formats } from './date-formats';
import { DateService } from './date-service';
import { dayjs, formatDate, readDate } from './dates';

describe('dates', () => {
  const translate = (key: string, { COUNT }: { COUNT?: number } = {}) => [key, COUNT].filter(Boolean).join(' ');

  // The rows sit on the edges of the units: 119 seconds are one whole minute, 120 are two. At
  // 604,800, a full week, the date itself is shown.
  it.each([
    [-3, 'DATE_TIMING.SECOND_AGO'],
    [1, 'DATE_TIMING.SECOND_AGO'],
    [2, 'DATE_TIMING.SECONDS_AGO 2'],
    [119, 'DATE_TIMING.MINUTE_AGO'],
    [120, 'DATE_TIMING.MINUTES_AGO 2'],
    [7_199, 'DATE_TIMING.HOUR_AGO'],
    [604_799, 'DATE_TIMING.DAYS_AGO 6'],
    [604_800, '05/03/2024 09:07'],
  ])('says of %d seconds ago: %s', (seconds, text) => {
    // The clock must stand still before the call, since the last row counts back from now. Month 2
    // is March.
    vi.useFakeTimers({ now: new Date(2024, 2, 12, 9, 7) });
    TestBed.configureTestingModule({ providers: [{ provide: LanguageService, useValue: { translate } }] });
    expect(TestBed.inject(DateService).getFormattedDate(seconds)).toBe(text);
    vi.useRealTimers();
  });

  // `toString` is inherited by every object, so it must fall back to the default like any unknown
  // name.
  it('knows its patterns by name', () => {
    const service = TestBed.inject(DateService);
    expect(
      ['apiDateTime', 'libDate', 'defaultTimeFull', 'nonsense', 'toString'].map((name) => service.getDateFormat(name)),
    ).toEqual(['YYYY-MM-DD HH:mm', 'DD/MM/YYYY', 'HH:mm:ss', 'dd/MM/yyyy', 'dd/MM/yyyy']);
  });

  // The ISO row starts from a local ten o'clock, so it holds in any time zone. "31/02/2024" would
  // roll over into March, and is refused because the day read differs from the day written.
  it.each([
    ['2024-03-05', '05/03/2024 00:00'],
    ['2024-03-05 10:00:30', '05/03/2024 10:00'],
    [new Date(2024, 2, 5, 10).toISOString(), '05/03/2024 10:00'],
    ['2024-03', '01/03/2024 00:00'],
    ['05/03/2024 10:00', '05/03/2024 10:00'],
    ['25/3/2024 9:05', '25/03/2024 09:05'],
    ['15:30', ''],
    ['0000-00-00', ''],
    ['0000-00-00 00:00:00', ''],
    ['31/02/2024', ''],
    ['Room 5', ''],
    [undefined, ''],
  ])('shows %s as "%s"', (value, shown) => {
    expect(new DateFilter().transform(value, formats.defaultDateTime)).toBe(shown);
  });

  it('shows a time alone where only a time is asked for', () => {
    expect(['15:30', '9:05:10'].map((time) => formatDate(time, formats.defaultTime))).toEqual(['15:30', '09:05']);
  });

  it('takes each kind of pattern only where it is understood', () => {
    expect(readDate('09/11/2026', formats.dayFirstDate)?.toDate()).toEqual(new Date(2026, 10, 9));
    // @ts-expect-error A template pattern reads nothing.
    readDate('09/11/2026', formats.defaultDate);
    // @ts-expect-error A library pattern is none for the pipe.
    formatDate('2026-11-09', TestBed.inject(DateService).getDateFormat('dayFirstDateTime'));
    // @ts-expect-error The library writes no template pattern.
    dayjs().format(formats.defaultDate) satisfies string;
  });

  it('reads single digits, and nothing out of nothing', () => {
    expect(formatDate(readDate('5/3/2024 9:05', 'DD/MM/YYYY HH:mm'), 'yyyy-MM-dd HH:mm')).toBe('2024-03-05 09:05');
    expect(readDate('', 'YYYY-MM-DD')).toBeNull();
    expect(readDate('soon', 'YYYY-MM-DD')).toBeNull();
    expect(formatDate(null, 'dd/MM/yyyy')).toBe('');
  });
});
