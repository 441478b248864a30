import { readAnyDate } from '../../ui/dates/dates';
import { asMarkup } from '../../ui/rich-text/as-markup';
import { calendarEventSourceConstants, calendarEventSourceValues } from '../calendar/event-sources';
import { TimeSpan } from './month-cells';

export interface SentEntry {
  event_id: number | string;
  description?: string | null;
  /** The school's wall clock, with or without a time. */
  start_date?: string | null;
  end_date?: string | null;
  all_day_event?: boolean | null;
  notes?: string | null;
  source?: string | null;
}

/** Its notes are markup, and a date that can't be read is an invalid one. */
export type CalendarEntry = SentEntry & TimeSpan;

/** `learner_id` or `employee_id`. */
export type CalendarOwner = Record<string, string>;

export interface NewEntry {
  all_day_event: boolean;
  start_date: string;
  end_date: string;
  description: string;
}

export function prepareEntry(entry: SentEntry): CalendarEntry {
  const dateOf = (text?: string | null) => readAnyDate(text)?.toDate() ?? new Date(NaN);
  const notes = asMarkup(entry.notes?.replaceAll('\n', '<br>'));
  return { ...entry, notes, startsAt: dateOf(entry.start_date), endsAt: dateOf(entry.end_date) };
}

/** Equal starts keep their order, and those without one come last. */
export function byStart(entries: CalendarEntry[]): CalendarEntry[] {
  const startOf = ({ startsAt }: CalendarEntry) => startsAt.getTime() || Number.MAX_VALUE;
  return [...entries].sort((a, b) => startOf(a) - startOf(b));
}

/** An unknown source goes with the other ones. */
export function filterBySource(entries: CalendarEntry[], sources: readonly string[]): CalendarEntry[] {
  return entries.filter(({ source }) =>
    sources.includes(
      source && calendarEventSourceValues.includes(source) ? source : calendarEventSourceConstants.OTHER,
    ),
  );
}
