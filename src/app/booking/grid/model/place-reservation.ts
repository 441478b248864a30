import { Reservation } from '../../services/booking-records';
import { DayLayout, stretchOf } from './day-layout';
import { Stretch } from './table-data';
import { Span, clampRange, minutesBetween, toDateTime } from './time-helpers';

/** Where a booking lies in its row; none when it has no minute in the day's hours, or its times can't be read. */
export function placeReservation(
  { start_time, end_time }: Reservation,
  { config, hours, periods, isCompact }: DayLayout,
  day: string,
): (Stretch & { reservationDuration: number }) | null {
  const [from, until] = [toDateTime(start_time, day), toDateTime(end_time, day)];
  if (!from || !until || !hours) return null;
  const placed = (span: Span, origin: Span, originLeft?: number) => {
    const reservationDuration = minutesBetween(span.from, span.until);
    return reservationDuration ? { ...stretchOf(span, origin, config, originLeft), reservationDuration } : null;
  };
  if (!isCompact) return placed(clampRange({ from, until }, hours.from, hours.until), hours);

  const period = periods.find((item) => +item.from <= +from && +from < +item.until);
  return period && +until <= +period.until ? placed({ from, until }, period, period.left) : null;
}
