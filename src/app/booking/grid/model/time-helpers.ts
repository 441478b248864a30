import { Dayjs } from 'dayjs';
import { dayjs } from '../../../ui/dates/dates';

export interface Span {
  from: Dayjs;
  until: Dayjs;
}

const TIME_OF_DAY = /^([01]?\d|2[0-3]):[0-5]\d(:[0-5]\d)?$/;
const DATE_AND_TIME = /^\d{4}-\d\d-\d\d([ T]\d\d?:[0-5]\d|$)/;

/**
 * A time of day is read on `day`; what can't be read is none. The two forms are checked here and not by `readAnyDate`,
 * which takes too long for the hundreds of bookings of a day.
 */
export function toDateTime(value: unknown, day?: string): Dayjs | null {
  let time: Dayjs | null = null;
  if (typeof value === 'string') {
    const text = value.trim();
    if (day && TIME_OF_DAY.test(text)) time = dayjs(`${day} ${text}`);
    else if (DATE_AND_TIME.test(text)) time = dayjs(text);
  } else if (value && (dayjs.isDayjs(value) || value instanceof Date || typeof value === 'number')) time = dayjs(value);
  return time && !Number.isNaN(+time) ? time : null;
}

/** The same time of day on another day. */
export function onDay(time: Dayjs, day: string): Dayjs {
  return dayjs(`${day} ${time.format('HH:mm:ss')}`);
}

/** Minutes of the clock, so that each time keeps its place on the days when the clocks change. */
export function minutesBetween(from: Dayjs, until: Dayjs): number {
  return Math.max(0, Math.trunc((+until - +from) / 60_000) + until.utcOffset() - from.utcOffset());
}

/** The times as a booking has them, "09:50 - 10:45", whether they come with a date or without. */
export function writtenTimes({ start_time, end_time }: { start_time?: unknown; end_time?: unknown }): string {
  const [from, until] = [start_time, end_time].map((time) => /\d?\d:\d\d/.exec(`${time}`)?.[0]);
  return from && until ? `${from} - ${until}` : '';
}

export function formatTimeRange(from?: Dayjs | null, until?: Dayjs | null, format = 'HH:mm'): string {
  return from && until ? `${from.format(format)} - ${until.format(format)}` : '';
}

/** What lies of a span between two bounds; of one outside them nothing is left but its start. */
export function clampRange(span: Span, low: Dayjs, high: Dayjs): Span {
  const from = +span.from < +low ? low : span.from;
  const until = +span.until > +high ? high : span.until;
  return { from, until: +until > +from ? until : from };
}

export function timeTextToMinutes(text: string): number {
  const [hours = 0, minutes = 0, seconds = 0] = text.split(':').map((part) => Number(part) || 0);
  return hours * 60 + minutes + seconds / 60;
}
