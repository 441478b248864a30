import { addDays, dateFromText, dateText } from '../dates.ts';
import { classIdsOf, findById, type Employee, type Learner, type School } from '../school.ts';
import { lessonsOn, timetableDay, type Lesson } from '../timetable.ts';
import { textOf, type Area } from './answer.ts';
import { forSiblings } from './children.ts';
import { askedLearner } from './learners.ts';

const DAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday'];

/** Two weeks of a learner or a member of staff, from the week of the date. */
export const timetables: Area = {
  answers: {
    'Quorvel.Timetable': ({ date, learner_id, employee_id }, school, { account }) => {
      const person = findById(school.employees, employee_id) ?? askedLearner(learner_id, account, school);
      const day = textOf(date) ? dateFromText(textOf(date)) : school.now();
      // From Saturday on it is the coming week.
      const monday = addDays(day, 2 - ((day.getDay() + 1) % 7));
      const weeks = [0, 7].map((days) => weekOf(addDays(monday, days), person, school));
      // One colleague has an empty week of the same name before the real one, as after a change of timetable.
      const empty = { name: weeks[0].name, days: weeks[0].days.map((one) => ({ ...one, periods: [], lessons: [] })) };
      return { weeks: person === school.employees[2] ? [empty, ...weeks] : weeks };
    },
  },
  files: (school) =>
    Object.entries({ employee: school.employees[0], learner: school.learners[0] }).map(([role, { id }]) => ({
      method: 'Quorvel.Timetable',
      path: `Quorvel/Timetable/${role}/Quorvel.Timetable.json`,
      params: { [`${role}_id`]: id },
      others:
        role === 'learner'
          ? forSiblings(school)
          : school.employees.slice(1).map((colleague) => ({ when: { employee_id: colleague.id } })),
    })),
};

function weekOf(monday: Date, person: Employee | Learner, school: School) {
  // One colleague's periods have ids of their own, at the same times.
  const idOf = (periodId: string) => Number(periodId) + (person === school.employees[1] ? 100 : 0);
  const days = DAYS.map((name, index) => {
    const date = addDays(monday, index);
    return {
      name,
      $name: dateText(date),
      date: dateText(date),
      is_current: dateText(date) === dateText(school.now()),
      periods: school.periods.map(({ id, name, start, end }) => ({
        id: idOf(id),
        name,
        start_time: start,
        end_time: end,
      })),
      lessons: lessonsOn(date, classIdsOf(person, school), school).map((lesson) => ({
        period_id: idOf(lesson.periodId),
        ...lessonRecord(lesson, school),
      })),
    };
  });
  return { name: timetableDay(monday) === 0 ? 'Week A' : 'Week B', days };
}

/** The class of a lesson, who teaches it and where. */
export function staffingOf({ classId }: Lesson, school: School) {
  const group = findById(school.classes, classId)!;
  const teacher = findById(school.employees, group.teacherId)!;
  return {
    teaching_group: { subject: findById(school.subjects, group.subjectId)!.name, name: group.name },
    teacher,
    room: findById(school.rooms, teacher.roomId)!.name,
  };
}

function lessonRecord(lesson: Lesson, school: School) {
  const { teaching_group, teacher, room } = staffingOf(lesson, school);
  return {
    teaching_group,
    room: { name: room },
    teachers: teacher.shortName,
    is_cover: lesson.day === 2 && lesson.periodId === '2',
  };
}
