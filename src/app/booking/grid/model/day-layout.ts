import { BookingPeriod } from '../../services/booking-records';
import { Stretch, TableConfig, TimeRange } from './table-data';
import { Span, clampRange, minutesBetween, timeTextToMinutes, toDateTime } from './time-helpers';

/** A period on the day, cut to the bookable hours. */
export interface PeriodItem extends Span, Stretch {
  name: string;
  isOdd: boolean;
}

/** Where the times of one day lie in a row. */
export interface DayLayout {
  config: TableConfig;
  /** The bookable hours; none when they are empty or can't be read. */
  hours: Span | null;
  periods: PeriodItem[];
  /** The periods stand side by side, without the time between them. */
  isCompact: boolean;
}

const defaultBookableHours = { from: '09:00:00', until: '14:00:00' };
const TWO_DIGIT_TIME = /^([01]\d|2[0-3]):[0-5]\d(:[0-5]\d)?$/;

export function timeRangeOf(from?: string | null, until?: string | null): TimeRange {
  const fromTime = String(from || defaultBookableHours.from);
  const untilTime = String(until || defaultBookableHours.until);
  const [fromMin, untilMin] = [timeTextToMinutes(fromTime), timeTextToMinutes(untilTime)];
  return { fromTime, untilTime, fromMin, untilMin, availableMinutes: Math.max(0, untilMin - fromMin) };
}

/** Periods that overlap or can't be read would make a wrong row, so the day then has none. */
function usablePeriods(periods: BookingPeriod[]): BookingPeriod[] {
  if (periods.length < 2) return periods;
  if (!periods.every(({ start_time, end_time }) => TWO_DIGIT_TIME.test(start_time) && TWO_DIGIT_TIME.test(end_time))) {
    return [];
  }
  const spans = periods
    .map((period) => ({ start: timeTextToMinutes(period.start_time), end: timeTextToMinutes(period.end_time) }))
    .sort((one, other) => one.start - other.start);
  return spans.every(({ start, end }, at) => end > start && start >= (spans[at - 1]?.end ?? 0)) ? periods : [];
}

export const rightOf = ({ left, width }: Stretch) => left + width;

export function getOverlaps<Part extends Stretch>(parts: Part[], box: Stretch): Part[] {
  return parts.filter((part) => box.left < rightOf(part) && rightOf(box) > part.left);
}

/** Where a cell's free time begins: at its end when all of it is taken. The bookings come in their order of time. */
export function firstFree(cell: Stretch, bookings: Stretch[]): number {
  let left = cell.left;
  for (const booking of bookings) if (booking.left <= left) left = Math.max(left, rightOf(booking));
  return Math.min(left, rightOf(cell));
}

/** Where a span lies in a row whose time begins with `origin`. */
export function stretchOf(span: Span, origin: Span, config: TableConfig, originLeft = config.hourSlotWidth): Stretch {
  return {
    left: originLeft + Math.round(minutesBetween(origin.from, span.from) * config.pxPerMinute),
    width: Math.round(minutesBetween(span.from, span.until) * config.pxPerMinute),
  };
}

export function layOutDay(config: TableConfig, periods: BookingPeriod[], day: string, withGaps: boolean): DayLayout {
  const [from, until] = [toDateTime(config.fromTime, day), toDateTime(config.untilTime, day)];
  if (!from || !until || +until <= +from) return { config, hours: null, periods: [], isCompact: false };
  const hours = { from, until };

  const items = usablePeriods(periods)
    .flatMap(({ name, start_time, end_time }, position) => {
      const [start, end] = [start_time, end_time].map((time) => toDateTime(time, day)?.startOf('minute'));
      if (!start || !end) return [];
      const span = clampRange({ from: start, until: end }, from, until);
      return [{ ...span, ...stretchOf(span, hours, config), name: String(name ?? ''), isOdd: position % 2 === 1 }];
    })
    .filter(({ width }) => width > 0)
    .sort((one, other) => +one.from - +other.from);

  const isCompact = !withGaps && items.length > 0;
  if (isCompact) {
    items.forEach((item, at) => (item.left = at ? items[at - 1].left + items[at - 1].width : config.hourSlotWidth));
  }
  return { config, hours, periods: items, isCompact };
}
