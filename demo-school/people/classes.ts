/*
 * Sets up forms and classes and puts the learners into them. createForms gives every form a tutor,
 * and createClasses gives each band a class and a teacher per subject. placeLearners comes last,
 * because it needs finished forms, houses and classes. It and createForms write into the objects
 * they are handed, so links between people and groups are set on both sides.
 */
import type { Employee, Form, Group, Learner, School, TeachingGroup } from '../school.ts';
import type { Demand } from '../timetable.ts';
import { subjectPlans } from './staff.ts';

export function createForms(years: Group[], formsPerYear: number, employees: Employee[]): Form[] {
  const forms = years.flatMap((year) =>
    Array.from({ length: formsPerYear }, (_, index) => ({
      id: `${year.id}${String(index + 1).padStart(2, '0')}`,
      name: `${year.id}${String.fromCharCode(65 + index)}`,
      yearId: year.id,
      tutorId: '',
    })),
  );
  const teachers = employees.filter(({ subjectId }) => subjectId);
  forms.forEach((form, index) => {
    // Takes every second teacher and wraps round: with five teachers the places are 0, 2, 4, 1, 3.
    const tutor = teachers[(index * 2) % teachers.length];
    form.tutorId = tutor.id;
    tutor.formId = form.id;
  });
  return forms;
}

/** Each year learns in bands that mix its forms; a band has one class in each subject. */
export function createClasses(years: Group[], bandsPerYear: number, employees: Employee[]): Demand[] {
  const lessonsOf = new Map<string, number>();
  const demands: Demand[] = [];
  // Year 10 comes first, so that the first teacher teaches the demo's learner.
  const order = [...years].sort((one, other) => Number(other.id === '10') - Number(one.id === '10'));
  for (const { id: subjectId, short, lessons } of subjectPlans) {
    const teachers = employees.filter((employee) => employee.subjectId === subjectId);
    for (const year of order) {
      for (let index = 0; index < bandsPerYear; index++) {
        // With two bands, year 10 has 10X and 10Y; with three it has 10b1, 10b2 and 10b3.
        const band = `${year.id}${bandsPerYear > 2 ? `b${index + 1}` : 'XY'[index]}`;
        // Picks the subject's teacher with the fewest lessons so far; on a tie the earlier one
        // stays. Each subject needs a teacher, because reduce throws on an empty list.
        const teacher = teachers.reduce((free, other) =>
          (lessonsOf.get(other.id) ?? 0) < (lessonsOf.get(free.id) ?? 0) ? other : free,
        );
        lessonsOf.set(teacher.id, (lessonsOf.get(teacher.id) ?? 0) + lessons);
        const group: TeachingGroup = {
          id: String(3001 + demands.length),
          name: `${band}/${short}`,
          subjectId,
          yearId: year.id,
          teacherId: teacher.id,
          learnerIds: [],
        };
        demands.push({ class: group, band, lessons });
      }
    }
  }
  return demands;
}

/** Gives every learner a form, a house shared with brothers and sisters, and the classes of a band. */
export function placeLearners(
  learners: Learner[],
  { forms, houses, classes }: Pick<School, 'forms' | 'houses' | 'classes'>,
  formsPerYear: number,
): void {
  const counts = new Map<string, number>();
  const houseOfFamily = new Map<string, string>();
  for (const learner of learners.filter(({ status }) => status === 'Current')) {
    const index = counts.get(learner.yearId) ?? 0;
    counts.set(learner.yearId, index + 1);
    const formsOfYear = forms.filter(({ yearId }) => yearId === learner.yearId);
    // With two forms per year, learners 0 and 1 go to the first form, 2 and 3 to the second, 4 and
    // 5 to the first again.
    learner.formId = formsOfYear[Math.floor(index / formsPerYear) % formsPerYear].id;

    const familyId = learner.parentIds[0];
    // New families take the houses in turn. The size is read before the family is added, so the
    // first one gets houses[0].
    houseOfFamily.set(familyId, houseOfFamily.get(familyId) ?? houses[houseOfFamily.size % houses.length].id);
    learner.houseId = houseOfFamily.get(familyId)!;

    const classesOfYear = classes.filter(({ yearId }) => yearId === learner.yearId);
    // createClasses orders a year's classes by subject and then band, so stepping by formsPerYear
    // stays in one band, provided there are as many bands as forms. With two, learners 0 and 1
    // share a form but not a band.
    for (const group of classesOfYear.filter((_, place) => place % formsPerYear === index % formsPerYear)) {
      group.learnerIds.push(learner.id);
      learner.classIds.push(group.id);
    }
  }
}
