import { formats } from '../../ui/dates/date-formats';
import { readDate, writeDate } from '../../ui/dates/dates';

export interface Exam {
  board?: string;
  level?: string;
  code?: string;
  title?: string;
}

interface SentTimetableEntry extends Exam {
  /** "YYYY-MM-DD HH:mm", or any text while no time is fixed. */
  datetime?: string | null;
  room?: string;
  seat?: string;
  duration?: string;
}

export interface ExamTimetableEntry extends Omit<SentTimetableEntry, 'datetime'> {
  /** In milliseconds; null while no time is fixed. */
  datetime: number | null;
  date?: string;
  hour: string;
}

export type ExamEntry = Exam & { season?: string };
export type ExamResult = Exam & { date?: string; result?: string; equivalent?: string };

export interface ExamsData {
  show_timetable?: boolean;
  show_entries?: boolean;
  show_results?: boolean;
  show_countdown?: boolean;
  timetable?: SentTimetableEntry[] | null;
  entries?: ExamEntry[] | null;
  results?: ExamResult[] | null;
  countdown?: { exam?: string; minutes_to_go?: number | string | null } | null;
}

export const MINUTE = 60_000;

/** `unknown` stands where the school says nothing of the time. */
export function prepareTimetableDate(timetable: SentTimetableEntry[], unknown: string): ExamTimetableEntry[] {
  return timetable.map((entry) => {
    const start = readDate(entry.datetime, formats.apiDateTime);
    if (!start) return { ...entry, datetime: null, hour: entry.datetime || unknown };
    return {
      ...entry,
      datetime: start.valueOf(),
      date: writeDate(start, 'DD MMM YYYY'),
      hour: writeDate(start, 'h:mm A'),
    };
  });
}

/** A minute that has begun counts, and nothing is left once the time has come. */
export function timeLeft(milliseconds: number) {
  const minutes = Math.max(Math.ceil(milliseconds / MINUTE), 0);
  return { DAYS: Math.floor(minutes / 1440), HOURS: Math.floor(minutes / 60) % 24, MINUTES: minutes % 60 };
}
