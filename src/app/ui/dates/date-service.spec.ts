import { TestBed } from '@angular/core/testing';
import { LanguageService } from '../../core/i18n/language-service';
import { DateService } from './date-service';
import { formatDate, readDate } from './dates';

describe('dates', () => {
  const translate = (key: string, { COUNT }: { COUNT?: number } = {}) => [key, COUNT].filter(Boolean).join(' ');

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
    vi.useFakeTimers({ now: new Date(2024, 2, 12, 9, 7) });
    TestBed.configureTestingModule({ providers: [{ provide: LanguageService, useValue: { translate } }] });
    expect(TestBed.inject(DateService).getFormattedDate(seconds)).toBe(text);
    vi.useRealTimers();
  });

  it('knows its patterns by name', () => {
    const service = TestBed.inject(DateService);
    expect(
      ['apiDateTime', 'libDate', 'defaultTimeFull', 'nonsense', 'toString'].map((name) => service.getDateFormat(name)),
    ).toEqual(['YYYY-MM-DD HH:mm', 'DD/MM/YYYY', 'HH:mm:ss', 'dd/MM/yyyy', 'dd/MM/yyyy']);
  });

  it('reads single digits, and nothing out of nothing', () => {
    expect(formatDate(readDate('5/3/2024 9:05', 'DD/MM/YYYY HH:mm'), 'yyyy-MM-dd HH:mm')).toBe('2024-03-05 09:05');
    expect(readDate('', 'YYYY-MM-DD')).toBeNull();
    expect(readDate('soon', 'YYYY-MM-DD')).toBeNull();
    expect(formatDate(null, 'dd/MM/yyyy')).toBe('');
  });
});
