/*
 * Describes the attendance reply and turns it into what the page shows. `handleAttendance` passes
 * the flags and lessons through, replaces missing months by an empty list and adds the yearly sum
 * made from them. Exceptions are sorted here too, newest first for the year, and by period and
 * then date for the month.
 */
import { compareDates } from '../../ui/tables/comparators';
import { sortRows } from '../../ui/tables/sort-rows';

/** A count for each kind of attendance or absence, as the school names them. */
export type AttendanceValues = Record<string, number | string | null>;

export interface AttendanceException {
  description?: string;
  date?: string;
  type?: string;
  period?: string;
}

export interface StatutoryMonth {
  month?: string;
  values?: AttendanceValues | null;
  exceptions?: AttendanceException[] | null;
}

interface Mark {
  code?: string;
  name?: string;
  present?: boolean | null;
}

export interface AttendanceToday {
  sessions?: { session?: string; mark?: Mark | null }[] | null;
  lessons?:
    | {
        period?: { description?: string; start_time?: string; end_time?: string } | null;
        teaching_group?: { subject?: string; name?: string } | null;
        teachers?: { title?: string; forename?: string; surname?: string }[] | null;
        mark?: Mark | null;
      }[]
    | null;
  clubs?:
    | { start_time?: string; end_time?: string; club_name?: string; club_location?: string; present?: boolean | null }[]
    | null;
}

/**
 * The service builds `show_` plus a tab's limit to read these flags, so their names have to match
 * the limits in its `TABS`.
 */
export interface AttendanceReply {
  show_lesson?: boolean;
  show_statutory?: boolean;
  show_today?: boolean;
  lesson?: { subject?: string; values?: AttendanceValues | null }[] | null;
  statutory?: StatutoryMonth[] | null;
  today?: AttendanceToday | null;
}

/**
 * Follows from the function's return value, so a field added there is in the type at once.
 */
export type AttendanceSummary = ReturnType<typeof handleAttendance>;

export function handleAttendance({ statutory, today, ...reply }: AttendanceReply) {
  const statutoryMonth = statutory ?? [];
  return {
    ...reply,
    statutoryMonth,
    statutoryYear: handleStatutoryAcademicYear(statutoryMonth),
    attendanceToday: today,
  };
}

/** The sum of the months, with their exceptions newest first. */
export function handleStatutoryAcademicYear(months: StatutoryMonth[]) {
  const sums = new Map<string, number>();
  for (const [label, count] of months.flatMap(({ values }) => Object.entries(values ?? {}))) {
    // A count may come as text or null: '70' adds 70, while null or text that is no number adds 0
    // but still leaves its label in the sum.
    sums.set(label, (sums.get(label) ?? 0) + (Number(count) || 0));
  }
  const exceptions = months.flatMap((month) => month.exceptions ?? []);
  return {
    values: Object.fromEntries(sums),
    exceptions: sortRows(exceptions, [{ value: ({ date }) => date, compare: compareDates }], 'desc'),
  };
}

/** The order in which the month's tab opens. */
export function byPeriodAndDate(exceptions: AttendanceException[]): AttendanceException[] {
  // The period decides first and the date orders the rows within one period; both are compared as
  // dates.
  const stepOf = (key: 'period' | 'date') => ({ value: (row: AttendanceException) => row[key], compare: compareDates });
  return sortRows(exceptions, [stepOf('period'), stepOf('date')], 'asc');
}
