import type { Random } from './random.ts';
import { addDays, atTime, dateFromDayNumber, dateFromText, dateText, dayNumber, WRITTEN } from './dates.ts';
import type { School, TeachingGroup } from './school.ts';

export interface Period {
  id: string;
  name: string;
  start: string;
  end: string;
}

/** A class in a period of the two-week timetable. */
export interface TimetableEntry {
  id: string;
  /** 0 is the Monday of week A, 9 the Friday of week B. */
  day: number;
  periodId: string;
  classId: string;
}

/** A timetabled class on a certain date. */
export interface Lesson extends TimetableEntry {
  date: string;
  start: Date;
  end: Date;
  registerId: string;
}

export const periods: Period[] = [
  { id: '1', name: 'Period 1', start: '08:55', end: '09:50' },
  { id: '2', name: 'Period 2', start: '09:50', end: '10:45' },
  { id: '3', name: 'Period 3', start: '11:05', end: '12:05' },
  { id: '4', name: 'Period 4', start: '13:00', end: '14:00' },
  { id: '5', name: 'Period 5', start: '14:00', end: '15:00' },
];

const SLOTS = 10 * periods.length;

/** Monday, period 3 of week A: the moment at which the demo's files show the school. */
export const DEMO_TIME = '11:15';
const DEMO_SLOT = 2;

/** A class that must be taught a number of times in the two weeks. */
export interface Demand {
  class: TeachingGroup;
  /** Learners of one band have all their lessons together, so a band is at one place at a time. */
  band: string;
  lessons: number;
}

/**
 * Places every lesson so that no band and no teacher is in two places at once. A lesson whose band and teacher have no
 * free period in common gets one by moving others along the chain of lessons that stand in its way.
 */
export function buildTimetable(demands: Demand[], random: Random): TimetableEntry[] {
  const bands = new Map<string, (Placed | undefined)[]>();
  const teachers = new Map<string, (Placed | undefined)[]>();
  const placed: Placed[] = [];
  for (const demand of demands) {
    const band = slotsOf(bands, demand.band);
    const teacher = slotsOf(teachers, demand.class.teacherId);
    for (let count = 0; count < demand.lessons; count++) {
      const lesson: Placed = { class: demand.class, band, teacher, slot: -1 };
      lesson.slot = freeSlot(lesson, random);
      band[lesson.slot] = lesson;
      teacher[lesson.slot] = lesson;
      placed.push(lesson);
    }
  }
  bringToDemoSlot(placed);
  return placed
    .sort((one, other) => one.slot - other.slot)
    .map(({ slot, class: { id } }, index) => ({
      id: String(index + 1),
      day: Math.floor(slot / periods.length),
      periodId: periods[slot % periods.length].id,
      classId: id,
    }));
}

interface Placed {
  class: TeachingGroup;
  band: (Placed | undefined)[];
  teacher: (Placed | undefined)[];
  slot: number;
}

function slotsOf(map: Map<string, (Placed | undefined)[]>, key: string): (Placed | undefined)[] {
  if (!map.has(key)) {
    map.set(key, new Array(SLOTS).fill(undefined));
  }
  return map.get(key)!;
}

function freeSlot(lesson: Placed, random: Random): number {
  const { band, teacher } = lesson;
  const slots = random.shuffled([...band.keys()]);
  const common = slots.filter((slot) => !band[slot] && !teacher[slot]);
  const sameDay = (slot: number) => {
    const first = slot - (slot % periods.length);
    return band.slice(first, first + periods.length).filter((other) => other?.class === lesson.class).length;
  };
  if (common.length) {
    return common.reduce((best, slot) => (sameDay(slot) < sameDay(best) ? slot : best));
  }
  const bandSlot = slots.find((slot) => !band[slot]);
  const teacherSlot = slots.find((slot) => !teacher[slot]);
  if (bandSlot === undefined || teacherSlot === undefined) {
    throw new Error(`${lesson.class.name} has more lessons than its teacher or its learners have periods`);
  }
  swapChain(teacher, 'band', bandSlot, teacherSlot);
  return bandSlot;
}

/** Frees `from` in the given row by exchanging the two slots along the chain of lessons that this touches. */
function swapChain(row: (Placed | undefined)[], side: 'band' | 'teacher', from: number, to: number): void {
  const chain: Placed[] = [];
  let [at, next] = [from, to];
  for (let lesson = row[at]; lesson; lesson = row[at]) {
    chain.push(lesson);
    row = lesson[side];
    side = side === 'band' ? 'teacher' : 'band';
    [at, next] = [next, at];
  }
  for (const lesson of chain) {
    lesson.band[lesson.slot] = undefined;
    lesson.teacher[lesson.slot] = undefined;
  }
  for (const lesson of chain) {
    lesson.slot = lesson.slot === from ? to : from;
    lesson.band[lesson.slot] = lesson;
    lesson.teacher[lesson.slot] = lesson;
  }
}

/** The first class is the one that the demo shows: its first lesson changes places with the demo's period. */
function bringToDemoSlot(placed: Placed[]): void {
  const shown = placed[0].slot;
  for (const lesson of placed) {
    if (lesson.slot === shown) {
      lesson.slot = DEMO_SLOT;
    } else if (lesson.slot === DEMO_SLOT) {
      lesson.slot = shown;
    }
  }
}

/** The day of the two-week timetable, 0 to 9, or null at the weekend. */
export function timetableDay(date: Date): number | null {
  const days = dayNumber(date) - dayNumber(dateFromText(WRITTEN));
  const day = ((days % 14) + 14) % 14;
  return day % 7 > 4 ? null : day > 6 ? day - 2 : day;
}

export function lessonOn(entry: TimetableEntry, date: Date): Lesson {
  const period = periods.find(({ id }) => id === entry.periodId)!;
  return {
    ...entry,
    date: dateText(date),
    start: atTime(date, period.start),
    end: atTime(date, period.end),
    registerId: `${entry.id}${dayNumber(date)}`,
  };
}

/** The lesson that a register belongs to; a register's id is the entry's with the five digits of the day's number. */
export function lessonOfRegister(registerId: string, school: School): Lesson | null {
  const entry = school.timetable.find(({ id }) => id === registerId.slice(0, -5));
  return entry ? lessonOn(entry, dateFromDayNumber(Number(registerId.slice(-5)))) : null;
}

/** The lessons of the given classes on a date, in their order. */
export function lessonsOn(date: Date, classIds: string[], school: School): Lesson[] {
  const day = timetableDay(date);
  return school.timetable
    .filter((entry) => entry.day === day && classIds.includes(entry.classId))
    .map((entry) => lessonOn(entry, date));
}

/** The lesson going on and the next one within the coming week. */
export function lessonsNow(classIds: string[], school: School): { current: Lesson | null; next: Lesson | null } {
  const now = school.now();
  let current: Lesson | null = null;
  for (let days = 0; days < 7; days++) {
    for (const lesson of lessonsOn(addDays(now, days), classIds, school)) {
      if (lesson.start > now) {
        return { current, next: lesson };
      }
      if (lesson.end > now) {
        current = lesson;
      }
    }
  }
  return { current, next: null };
}
