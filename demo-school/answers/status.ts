/*
 * Builds one reply from the session's remaining time, the current and next lesson, and whatever
 * counts the given areas supply. Areas without `badges` contribute undefined, which `joinParts`
 * passes over. The joined counts are spread last, so a part named `session` or `lessons` would
 * replace the one above it.
 */
import type { Account } from '../accounts.ts';
import { childrenOf, personOf } from '../accounts.ts';
import { classIdsOf, findById, type School } from '../school.ts';
import { lessonsNow, type Lesson } from '../timetable.ts';
import type { Area } from './answer.ts';
import { joinParts } from './join.ts';

/** The regular report: how long the session lasts, the lesson going on, and the areas' counts of what waits. */
export const status = (areas: Area[]): Area => ({
  answers: {
    'Quorvel.Status': (_, school, session) => ({
      session: { expires: school.sessions.secondsLeft(session) },
      lessons: lessons(session.account, school),
      ...joinParts(areas.map((area) => area.badges?.(school, session.account))),
    }),
  },
  files: [{ method: 'Quorvel.Status', others: [{ as: 'parent' }, { as: 'learner' }] }],
});

function lessons(account: Account, school: School): object {
  const isEmployee = account.types.includes('employee');
  // A parent sees the lessons of their first child. Staff see their own even if they have children
  // here, and an account without children falls back to its own person.
  const person = (!isEmployee && childrenOf(account, school)[0]) || personOf(account, school);
  // Either lesson may be missing, and the missing value then goes into the reply in place of a
  // record.
  const { current, next } = lessonsNow(classIdsOf(person, school), school);
  return {
    current: current && lessonRecord(current, school, isEmployee),
    next: next && lessonRecord(next, school, isEmployee),
  };
}

/** A lesson as the footer and the home page show it; only staff take registers. */
function lessonRecord(lesson: Lesson, school: School, withRegister: boolean): object {
  // The lookups rely on complete school data: a class needs its teacher and subject, and the
  // teacher a room, since the room shown is the teacher's.
  const group = findById(school.classes, lesson.classId)!;
  const teacher = findById(school.employees, group.teacherId)!;
  const period = findById(school.periods, lesson.periodId)!;
  return {
    teaching_group: { subject: findById(school.subjects, group.subjectId)!.name, name: group.name },
    room: { name: findById(school.rooms, teacher.roomId)!.name },
    teachers: teacher.shortName,
    period_name: period.name,
    start_time: period.start,
    end_time: period.end,
    ...(withRegister && { register_id: lesson.registerId }),
  };
}
