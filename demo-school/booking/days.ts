import { addDays, dateFromText, dateText, timeText } from '../dates.ts';
import { ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';
import { lessonOn, timetableDay, type Lesson } from '../timetable.ts';
import { resourcesOf } from './resources.ts';

/** A resource is taken: by a member of staff, or by a lesson. Times are "HH:mm". */
export interface Booking {
  id: string | null;
  resource_id: string;
  employee_id: string | null;
  date: string;
  start_time: string;
  end_time: string;
  information: string;
  employees?: string;
  timetable_entry_id?: string;
}

/** What is booked on each school day: resource, place in the staff list, start, end, and what for. */
const regulars: [string, number, string, string, string][] = [
  ['Assembly hall', 3, '08:20', '08:55', 'Year 9 assembly'],
  ['Library', 0, '09:50', '10:45', 'Reading hour'],
  ['Meeting room', 5, '12:15', '13:00', 'Heads of year'],
  ['Laptop trolley', 7, '11:05', '12:05', 'Coursework'],
  ['Minibus', 9, '13:00', '16:00', 'Hockey match'],
];

export const ledgerOf = ownRecords('bookings', () => ({
  lastId: 0,
  byDate: new Map<string, Booking[]>(),
  /** The rooms that lessons were moved to, by the lesson's register. */
  moves: new Map<string, string>(),
}));

/** What staff have booked on a day; answers write by changing this list. */
export function bookedOn(date: string, school: School): Booking[] {
  const ledger = ledgerOf(school);
  if (!ledger.byDate.has(date)) {
    const isSchoolDay = timetableDay(dateFromText(date)) !== null;
    const bookings = (isSchoolDay ? regulars : []).flatMap(([name, person, start_time, end_time, information]) => {
      const resource = resourcesOf(school).find(({ description }) => description === name);
      if (!resource) return [];
      const ids = { id: String(++ledger.lastId), resource_id: resource.id, employee_id: school.employees[person].id };
      return { ...ids, date, start_time, end_time, information };
    });
    ledger.byDate.set(date, bookings);
  }
  return ledger.byDate.get(date)!;
}

/** A lesson is in its teacher's room, unless somebody has moved it; the timetable itself moves the day's last one. */
export function placeOf(lesson: Lesson, school: School) {
  const group = findById(school.classes, lesson.classId)!;
  const teacher = findById(school.employees, group.teacherId)!;
  const movedTo = ledgerOf(school).moves.get(lesson.registerId);
  const isLast = school.timetable.findLast(({ day }) => day === lesson.day)!.id === lesson.id;
  const usual = isLast ? school.rooms.find(({ name }) => name === 'Library')!.id : teacher.roomId;
  return { group, teacher, roomId: movedTo ?? usual, source: movedTo ? 'Quorvel' : 'SIMS' };
}

export function lessonsOfDay(date: string, { timetable }: School): Lesson[] {
  const day = dateFromText(date);
  const place = timetableDay(day);
  return timetable.filter((entry) => entry.day === place).map((entry) => lessonOn(entry, day));
}

/** The room of the day's last lesson, which has moved because its room is closed. */
export function closureOn(date: string, school: School): Booking | undefined {
  const lesson = lessonsOfDay(date, school).at(-1);
  return (
    lesson && {
      id: null,
      resource_id: placeOf(lesson, school).teacher.roomId,
      employee_id: null,
      date,
      start_time: timeText(lesson.start),
      end_time: timeText(lesson.end),
      information: 'Heating repairs',
    }
  );
}

/** The day's lessons, bookings and closures together. */
export function takenOn(date: string, school: School): Booking[] {
  const lessons = lessonsOfDay(date, school).map((lesson): Booking => {
    const { group, teacher, roomId } = placeOf(lesson, school);
    return {
      id: null,
      resource_id: roomId,
      employee_id: null,
      date,
      start_time: timeText(lesson.start),
      end_time: timeText(lesson.end),
      information: group.name,
      employees: teacher.shortName,
      timetable_entry_id: lesson.registerId,
    };
  });
  const closure = closureOn(date, school);
  return [...lessons, ...bookedOn(date, school), ...(closure ? [closure] : [])];
}

export function isFree(resourceId: string, start: string, end: string, taken: Booking[]): boolean {
  return !taken.some((other) => other.resource_id === resourceId && other.start_time < end && start < other.end_time);
}

/** The days from one to another, both included, but no more than `most`. */
export function daysFrom(first: string, last: string, step: number, most: number): string[] {
  const days = Array.from({ length: most }, (_, turn) => dateText(addDays(dateFromText(first), turn * step)));
  return days.filter((day) => day <= last);
}
