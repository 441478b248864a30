/*
 * Reports on rooms and equipment from the lessons and bookings that days.ts works out. One report
 * lists a single day's room changes and closures; the other adds up use over a range of days, per
 * resource and then per member of staff. Both show resources by description.
 */
import { dateFromText } from '../dates.ts';
import { findById, type School } from '../school.ts';
import { timetableDay } from '../timetable.ts';
import { closureOn, daysFrom, lessonsOfDay, placeOf, takenOn, type Booking } from './days.ts';
import { resourcesOf } from './resources.ts';

const isSchoolDay = (date: string) => timetableDay(dateFromText(date)) !== null;

export function changesOn(date: string, school: School): object {
  // A room that can't be booked, such as an office, isn't among the resources and gets an empty
  // name.
  const roomName = (id: string) => findById(resourcesOf(school), id)?.description ?? '';
  const changes = lessonsOfDay(date, school).flatMap((lesson) => {
    const { group, teacher, roomId, source } = placeOf(lesson, school);
    // A lesson in its teacher's own room hasn't moved, so it yields no entry.
    if (roomId === teacher.roomId) return [];
    return {
      period: { name: findById(school.periods, lesson.periodId)!.name },
      source,
      groups: group.name,
      employees: teacher.shortName,
      old_rooms: roomName(teacher.roomId),
      new_rooms: roomName(roomId),
    };
  });
  // A day without lessons has no closure; the filter then leaves an empty list.
  const closures = [closureOn(date, school)]
    .filter((closure) => !!closure)
    .map((closure) => ({
      room: roomName(closure.resource_id),
      reason: closure.information,
      start_time: closure.start_time,
      end_time: closure.end_time,
    }));
  return { date, closures, changes };
}

/** Every lesson and every booking counts as one period. */
export function usageBetween(first: string, last: string, school: School): object[] {
  // The limit counts calendar days from the first one, before days without school are dropped.
  const days = daysFrom(first, last, 1, 366).filter(isSchoolDay);
  // A room that is closed is used by nobody.
  const taken = days.flatMap((day) => takenOn(day, school)).filter((use) => use.employees ?? use.employee_id);
  // With 10 days of 6 periods, 15 uses make 25 percent. A range without school days divides by 1
  // instead of 0. Shares are rounded one by one, so they may not add up: 1 and 1 of 60 give 2 and
  // 2, but together 3.
  const percent = (count: number) => Math.round((100 * count) / (days.length * school.periods.length || 1));
  // Lessons carry the teacher's short name and bookings an employee id. The filter on `taken`
  // ensures that one of them is there.
  const userOf = (use: Booking) => use.employees ?? findById(school.employees, use.employee_id)!.shortName;
  const count = (uses: Booking[]) => {
    // Lessons are the uses with a timetable entry; whatever remains was booked by staff.
    const timetabled = uses.filter(({ timetable_entry_id }) => timetable_entry_id).length;
    return { timetabled, booked: uses.length - timetabled };
  };
  return resourcesOf(school).map(({ id, description }) => {
    const uses = taken.filter(({ resource_id }) => resource_id === id);
    const all = count(uses);
    return {
      description,
      periods: {
        timetabled: { percent: percent(all.timetabled) },
        booked: { percent: percent(all.booked) },
        used: { percent: percent(uses.length) },
      },
      employees: [...new Set(uses.map(userOf))].map((name) => {
        const { timetabled, booked } = count(uses.filter((use) => userOf(use) === name));
        return {
          name,
          timetabled: { total: timetabled },
          booked: { total: booked },
          percent: percent(timetabled + booked),
        };
      }),
    };
  });
}
