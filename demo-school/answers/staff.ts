/*
 * Answers with staff records or staff photos, narrowed by the ids that a call sends. The two
 * record methods share `select`, which filters and sorts, and `record`, which picks the fields
 * that go out; photos go by employee ids alone and keep the school's order.
 */
import { reachRecord } from '../people/reach.ts';
import { photoOf, type Employee, type School } from '../school.ts';
import { idsOf, type Area, type Params } from './answer.ts';

/** The people who work at the school, and their pictures. */
export const staff: Area = {
  answers: {
    'Quorvel.Employees': (params, school) => ({ employees: select(school.employees, params, school).map(record) }),
    'Quorvel.Teachers': (params, school) => {
      // Whoever has a subject counts as a teacher; the filters then work within that shorter list.
      const teachers = school.employees.filter(({ subjectId }) => subjectId);
      return { teachers: select(teachers, params, school).map(record) };
    },
    'Quorvel.TeacherPhotos': (params, school) => {
      const ids = idsOf(params['employee_ids']);
      return {
        employee_photos: school.employees
          .filter(({ id }) => !ids || ids.includes(id))
          .map((employee) => ({ id: employee.id, photo: photoOf(employee, school) })),
      };
    },
  },
  files: [{ method: 'Quorvel.Employees' }, { method: 'Quorvel.Teachers' }, { method: 'Quorvel.TeacherPhotos' }],
};

/** Everybody, or those who belong to any of the learners, forms, years or houses that were sent. */
function select(list: Employee[], params: Params, school: School): Employee[] {
  const employeeIds = idsOf(params['employee_ids']);
  const learnerIds = idsOf(params['learner_ids']);
  const formIds = idsOf(params['form_group_ids']);
  const yearIds = idsOf(params['year_group_ids']);
  const houseIds = idsOf(params['house_group_ids']);
  // A list of ids counts as sent even when it is empty, so it matches nobody rather than
  // everybody.
  const isAll = ![employeeIds, learnerIds, formIds, yearIds, houseIds].some(Boolean);
  // Learners lead to staff through the classes they sit in. Without learner ids no class passes,
  // and the set stays empty.
  const teaching = new Set(
    school.classes
      .filter((group) => learnerIds?.some((id) => group.learnerIds.includes(id)))
      .map(({ teacherId }) => teacherId),
  );
  // One match is enough, so filters add people rather than narrow each other down. `filter` makes
  // a new list, which keeps `sort` from reordering the school's own.
  return list
    .filter(
      ({ id, formId, headOfYearId, headOfHouseId }) =>
        isAll ||
        employeeIds?.includes(id) ||
        teaching.has(id) ||
        formIds?.includes(formId ?? '') ||
        yearIds?.includes(headOfYearId ?? '') ||
        houseIds?.includes(headOfHouseId ?? ''),
    )
    .sort((one, other) => one.surname.localeCompare(other.surname) || one.forename.localeCompare(other.forename));
}

function record(employee: Employee): object {
  const { id, title, forename, surname, gender } = employee;
  return { id, title, forename, surname, gender, ...reachRecord(employee) };
}
