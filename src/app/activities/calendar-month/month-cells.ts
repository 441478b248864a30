import { dayjs } from '../../ui/dates/dates';
import { monthGrid } from '../../ui/dates/picker-views';

/** What a month needs to know of an entry. */
export interface TimeSpan {
  startsAt: Date;
  endsAt: Date;
}

export interface CalendarDayCell<E extends TimeSpan = TimeSpan> {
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
export interface CalendarScope<E extends TimeSpan = TimeSpan> {
  getDate?: () => Date | null | undefined;
  setDate?: (date: Date) => void;
  handleClick?: (choice: { data: CalendarDayCell<E>; date: Date; events: E[] }) => void;
  noFuture?: boolean;
  noPast?: boolean;
}

export function entriesOn<E extends TimeSpan>(day: Date, events: E[]): E[] {
  return entriesBetween(day, day, events);
}

/** An entry that ends before it starts, or whose end can't be read, stands on the day of its start. */
function entriesBetween<E extends TimeSpan>(firstDay: Date, lastDay: Date, events: E[]): E[] {
  const from = dayjs(firstDay).startOf('day').valueOf();
  const until = dayjs(lastDay).endOf('day').valueOf();
  return events.filter(({ startsAt, endsAt }) => {
    const start = startsAt.getTime();
    return start <= until && (start >= from || endsAt.getTime() >= from);
  });
}

/** The weeks that a month touches, day by day. */
export function monthCells<E extends TimeSpan>(month: Date, events: E[], today = new Date()): CalendarDayCell<E>[] {
  const days = monthGrid(dayjs(month).startOf('day'));
  // The last week may belong to the next month altogether.
  const weeks = days[35].isSame(month, 'month') ? days : days.slice(0, 35);
  const shown = entriesBetween(weeks[0].toDate(), weeks.at(-1)!.toDate(), events);
  return weeks.map((day) => ({
    date: day.toDate(),
    label: day.format('D'),
    events: entriesOn(day.toDate(), shown),
    isToday: day.isSame(today, 'day'),
    isFuture: day.isAfter(today, 'day'),
    isPast: day.isBefore(today, 'day'),
    isOutside: !day.isSame(month, 'month'),
    selected: false,
  }));
}
