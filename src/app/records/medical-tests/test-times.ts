import { LibraryPattern, formats } from '../../ui/dates/date-formats';
import { dayjs, readAnyDate, writeDate } from '../../ui/dates/dates';

const TIME_WITHOUT_ZONE = /[ T]\d\d?:[\d:.]+$/;

/** From a start written "YYYY-MM-DD HH:mm". Days are counted apart from the time, which no change of the clocks moves. */
export function weeklyDates(start: string, weeks: number): string[] {
  const [day, time] = start.split(' ');
  return Array.from({ length: weeks }, (_, week) => `${dayjs(day).add(week, 'week').format(formats.apiDate)} ${time}`);
}

export function timeIn(pattern: LibraryPattern, value: string | undefined): string {
  const date = readAnyDate(value);
  return date ? writeDate(date, pattern) : '';
}

/** "HH:mm" in UTC, which a time without a zone is in already. */
export function utcTime(value: string | undefined): string {
  const time = typeof value === 'string' ? value.replace(TIME_WITHOUT_ZONE, '$&Z') : value;
  return readAnyDate(time)?.toISOString().slice(11, 16) ?? '';
}
