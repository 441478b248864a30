import { sameId } from '../../core/utilities/same-id';

type Id = string | number;

export interface TimetablePeriod {
  id: Id;
  name?: string | null;
  start_time?: string | null;
  end_time?: string | null;
}

export interface TimetableLesson {
  period_id: Id;
  teaching_group?: { subject?: string | null; name?: string | null } | null;
  room?: { name?: string | null } | null;
  teachers?: string | null;
  is_cover?: boolean;
}

export interface TimetableDay {
  name: string;
  date?: string;
  is_current?: boolean;
  periods?: TimetablePeriod[] | null;
  lessons?: TimetableLesson[] | null;
}

export interface TimetableWeek {
  name: string;
  days?: TimetableDay[] | null;
}

/** The periods of all timetables that share their times. */
export interface TimetableRow extends Omit<TimetablePeriod, 'id'> {
  ids: Id[];
  /** One for each timetable, in their order. */
  lessons: (TimetableLesson | undefined)[];
}

/** One week of each name: the first that has periods, if any has. */
export function offeredWeeks(weeks: TimetableWeek[] | null | undefined): TimetableWeek[] {
  const taken = new Map<string, TimetableWeek>();
  for (const week of weeks ?? []) {
    const earlier = taken.get(week.name);
    if (!earlier || (!hasPeriods(earlier) && hasPeriods(week))) taken.set(week.name, week);
  }
  return [...taken.values()];
}

/** Today, or else the week's first day. */
export function openingDay(week: TimetableWeek | undefined): TimetableDay | undefined {
  return week?.days?.findLast((day) => day.is_current) ?? week?.days?.[0];
}

/** The rows of one day, by their start, from that day of each timetable. */
export function rowsOfDay(days: (TimetableDay | undefined)[]): TimetableRow[] {
  const merged: (TimetablePeriod | undefined)[][] = [];
  for (const [place, day] of days.entries()) {
    for (const period of day?.periods ?? []) {
      let row = merged.find((others) => !others[place] && others.some((other) => other && isSameTime(other, period)));
      if (!row) merged.push((row = []));
      row[place] = period;
    }
  }
  return merged.map((periods) => rowOf(periods, days)).sort((one, other) => startOf(one) - startOf(other));
}

/** From its first minute to its last, both included. */
export function isUnderWay({ start_time, end_time }: Omit<TimetablePeriod, 'id'>, now: Date): boolean {
  const minute = now.getHours() * 60 + now.getMinutes();
  return minuteOf(start_time) <= minute && minute <= minuteOf(end_time);
}

function rowOf(periods: (TimetablePeriod | undefined)[], days: (TimetableDay | undefined)[]): TimetableRow {
  const present = periods.filter((period) => !!period);
  const ids = present.map(({ id }) => id);
  const lessons = days.map((day, place) => {
    // In this timetable another's id may be that of another period.
    const isMeant = (id: Id) =>
      sameId(id, periods[place]?.id) ||
      (ids.some((other) => sameId(id, other)) && !day?.periods?.some((own) => sameId(id, own.id)));
    return day?.lessons?.findLast((lesson) => isMeant(lesson.period_id));
  });
  const { start_time, end_time } = present[0];
  return { ids, name: present.find(({ name }) => name)?.name, start_time, end_time, lessons };
}

function hasPeriods({ days }: TimetableWeek): boolean {
  return !!days?.some((day) => day.periods?.length);
}

function isSameTime(one: TimetablePeriod, other: TimetablePeriod): boolean {
  if (!one.start_time && !other.start_time) return sameId(one.id, other.id);
  return one.start_time === other.start_time && one.end_time === other.end_time;
}

/** A period without a time comes last. */
function startOf({ start_time }: TimetableRow): number {
  const minute = minuteOf(start_time);
  return Number.isNaN(minute) ? Number.MAX_SAFE_INTEGER : minute;
}

function minuteOf(time: string | null | undefined): number {
  const [hours, minutes = 0] = String(time).match(/\d+/g)?.map(Number) ?? [NaN];
  return hours * 60 + minutes;
}
