/*
 * Checks the invented school as a whole: that two builds agree, that the timetable has no clashes,
 * that names and ids are spread as the demo needs, and that the learner search obeys its filters.
 * Each test builds its own school, so a session opened in one does not show up in the school of
 * another.
 */
import { describe, expect, it } from 'vitest';
import { personOf } from './accounts.ts';
import { answers } from './answers/areas.ts';
import { createSchool } from './create-school.ts';
import { demoBody, demoFiles } from './demo-files.ts';
import { classIdsOf, findById, fullName } from './school.ts';
import { lessonOfRegister, lessonsNow } from './timetable.ts';

describe('the invented school', () => {
  it('is the same at each build', () => {
    // Each call starts from a new school and renders all the demo files, so a value taken from the
    // real clock or from unseeded chance would show up as a difference.
    const build = () => {
      const school = createSchool();
      return demoFiles(school).map((file) => demoBody(file, school));
    };
    expect(JSON.stringify(build())).toBe(JSON.stringify(build()));
  });

  it.each([200, 700])('has nobody in two places at once among %i learners', (learners) => {
    const school = createSchool({ learners });
    // The number asked for counts current learners only; those with another status come on top.
    expect(school.learners.filter(({ status }) => status === 'Current')).toHaveLength(learners);
    const places = new Set<string>();
    const clashes: string[] = [];
    for (const { classId, day, periodId } of school.timetable) {
      // The word "Teacher" keeps a teacher apart from a learner with the same id, which would
      // otherwise be reported as a clash.
      const { teacherId, learnerIds } = findById(school.classes, classId)!;
      for (const personId of [`Teacher ${teacherId}`, ...learnerIds]) {
        const place = `${personId} ${day} ${periodId}`;
        if (places.has(place)) clashes.push(place);
        places.add(place);
      }
    }
    expect(clashes).toEqual([]);
    // Every learner has a lesson in each of the fifty periods.
    const lessonsOf = (id: string) => [...places].filter((place) => place.startsWith(`${id} `)).length;
    // The space after the id in `lessonsOf` stops one id from matching a longer one that begins
    // with it. Five learners serve as a sample.
    expect(school.learners.slice(0, 5).map(({ id }) => lessonsOf(id))).toEqual([50, 50, 50, 50, 50]);
  });

  it('gives nobody the full name of another, and most ids to a learner, a colleague or a parent alike', () => {
    const { learners, employees, parents, accounts } = createSchool();
    for (const people of [learners, employees, parents]) {
      expect(new Set(people.map(({ id }) => id)).size).toBe(people.length);
      expect(people.every(({ id }) => /^\d+$/.test(id))).toBe(true);
    }
    // A parent with an `employeeId` is the same person as a colleague, so the name is counted
    // once.
    const names = [...learners, ...employees, ...parents.filter(({ employeeId }) => !employeeId)].map(fullName);
    expect(new Set(names).size).toBe(names.length);

    // The numbers in an account should also belong to a learner who is not that parent's child. A
    // lookup in the wrong list then finds a stranger and shows the mix-up, where an unused number
    // would find nobody.
    for (const { personId, parentId, types } of accounts) {
      const namesakes = learners.filter(({ id }) => [personId, parentId].includes(id));
      if (!types.includes('learner'))
        expect(namesakes.some(({ parentIds }) => !parentIds.includes(parentId!))).toBe(true);
      expect([...employees, ...parents].some(({ id }) => id === personId)).toBe(true);
    }
  });

  it("shows the demo's teacher and learner in the same lesson", () => {
    const school = createSchool();
    const lessons = ['employee', 'learner'].map((username) => {
      const account = school.accounts.find((candidate) => candidate.username === username)!;
      return lessonsNow(classIdsOf(personOf(account, school), school), school).current;
    });
    // The school's default clock stands still, so the current period is fixed. Looking the lesson
    // up again by its register must lead back to the same one.
    expect(lessons[0]).toMatchObject({ periodId: '3' });
    expect(lessons[1]).toEqual(lessons[0]);
    expect(lessonOfRegister(lessons[0]!.registerId, school)).toEqual(lessons[0]);
  });

  // The cases fix the edges of the search: upper and lower case are alike, a null `form_id` sets
  // no limit, an unknown id is passed over, and an empty `learner_ids` finds nobody rather than
  // everybody.
  it.each([
    [{ filter: 'OSEI' }, ['Amara', 'Isaac', 'Kofi']],
    [{ filter: 'osei', year_id: '10' }, ['Isaac']],
    [{ filter: 'osei', gender: 'Male', form_id: null }, ['Isaac', 'Kofi']],
    [{ learner_ids: ['200002', 'none'] }, ['Amara']],
    [{ learner_ids: [] }, []],
    [{ filter: 'osei', status_in: ['Applicant'] }, []],
  ])('finds learners by %o', (params, forenames) => {
    const school = createSchool();
    const session = school.sessions.open(school.accounts[0]);
    const { learners } = answers['Quorvel.Learners'](params, school, session) as { learners: { forename: string }[] };
    expect(learners.map(({ forename }) => forename)).toEqual(forenames);
  });
});
