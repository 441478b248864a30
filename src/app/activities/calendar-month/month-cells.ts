import { dayjs } from '../../ui/dates/dates';
import { monthGrid } from '../../ui/dates/picker-views';

/** What a month needs to know of an entry. */
export interface CalendarEntry {
  startsAt: Date;
  endsAt: Date;
}

export interface CalendarDayCell<E extends CalendarEntry = CalendarEntry> {
  date: Date;
  label: string;
  /** The entries that touch the day. */
  events: E[];
  isToday: boolean;
  isFuture: boolean;
  isPast: boolean;
  isOutside: boolean;
  selected: boolean;
}

/** What whoever places a month tells it, and hears from it. */
export interface CalendarScope<E extends CalendarEntry = CalendarEntry> {
  getDate?: () => Date | null | undefined;
  setDate?: (date: Date) => void;
  handleClick?: (choice: { data: CalendarDayCell<E>; date: Date; events: E[] }) => void;
  handleCurrentDay?: (choice: { day: CalendarDayCell<E>; events: E[]; date: number }) => void;
  noFuture?: boolean;
  noPast?: boolean;
}

/** The weeks that a month touches, day by day. */
export function monthCells<E extends CalendarEntry>(
  month: Date,
  events: E[],
  today = new Date(),
): CalendarDayCell<E>[] {
  const days = monthGrid(dayjs(month).startOf('day'));
  // The last week may belong to the next month altogether.
  const weeks = days[35].isSame(month, 'month') ? days : days.slice(0, 35);
  return weeks.map((day) => ({
    date: day.toDate(),
    label: day.format('D'),
    events: events.filter(({ startsAt, endsAt }) => !day.isAfter(endsAt) && !day.endOf('day').isBefore(startsAt)),
    isToday: day.isSame(today, 'day'),
    isFuture: day.isAfter(today, 'day'),
    isPast: day.isBefore(today, 'day'),
    isOutside: !day.isSame(month, 'month'),
    selected: false,
  }));
}
