/*
 * Puts the invented school together from a single seeded source of chance. People come first, then
 * their duties, forms and classes, and only then the timetable, accounts and groups that are made
 * from those lists. Staff, families and timetable draw from the same `random` in turn, so an added
 * or moved draw changes what is drawn after it. `createSchool` leaves the pictures empty, and
 * `openSchool` waits for them to load.
 */
import { createAccounts } from './accounts.ts';
import { atTime, dateFromText, WRITTEN } from './dates.ts';
import { createClasses, createForms, placeLearners } from './people/classes.ts';
import { createFamilies } from './people/families.ts';
import { PersonMaker } from './people/person-maker.ts';
import { createStaff, subjectPlans } from './people/staff.ts';
import { loadPictures } from './pictures/pictures.ts';
import { Random } from './random.ts';
import { photographed, type Employee, type Group, type Learner, type School } from './school.ts';
import { SessionDesk } from './sessions.ts';
import { buildTimetable, DEMO_TIME, periods } from './timetable.ts';

const YEARS = [7, 8, 9, 10, 11];
const FORM_SIZE = 24;

export interface SchoolOptions {
  learners?: number;
  address?: string;
  severalSchools?: boolean;
  now?: () => Date;
  newSecret?: () => string;
}

/** Opens the invented school with its pictures. */
export async function openSchool(options: SchoolOptions = {}): Promise<School> {
  const school = createSchool(options);
  // Portraits are gathered only now because `joinStaffWithParents` has by then replaced some of
  // the parents' ones.
  school.pictures = await loadPictures(photographed(school).map(({ portrait }) => portrait));
  return school;
}

/** Makes up the school; the same options always give the same people, classes and timetable. */
export function createSchool(options: SchoolOptions = {}): School {
  const random = new Random(20261109);
  const maker = new PersonMaker(random);
  // Fewer than 50 learners are never made, whatever number is asked for.
  const learnerCount = Math.max(options.learners ?? 200, 50);
  // Each year has at least two forms: 200 learners give 200 / 5 / 24 = 1.67, so 2, and 700 give
  // 5.83, so 6.
  const formsPerYear = Math.max(2, Math.round(learnerCount / YEARS.length / FORM_SIZE));

  const houses = ['Ash', 'Birch', 'Cedar', 'Rowan'].map((name, index) => ({ id: String(index + 1), name }));
  const years = YEARS.map((year) => ({ id: String(year), name: `Year ${year}` }));
  const { employees, rooms } = createStaff(YEARS.length * formsPerYear, random, maker);
  const { learners, parents } = createFamilies(learnerCount, YEARS, random, maker);
  joinStaffWithParents(employees, parents);
  giveDuties(employees, years, houses);

  const forms = createForms(years, formsPerYear, employees);
  const demands = createClasses(years, formsPerYear, employees);
  const classes = demands.map((demand) => demand.class);
  placeLearners(learners, { forms, houses, classes }, formsPerYear);

  // Unless a clock is passed in, time stands still at `DEMO_TIME` on the day `WRITTEN`, which
  // keeps everything counted from now the same at each build.
  const now = options.now ?? (() => atTime(dateFromText(WRITTEN), DEMO_TIME));
  return {
    id: 4027,
    name: 'Larkfield School',
    pictures: new Map(),
    severalSchools: options.severalSchools ?? false,
    address: options.address ?? '',
    years,
    forms,
    houses,
    subjects: subjectPlans.map(({ id, name, short }) => ({ id, name, short })),
    rooms,
    classes,
    periods,
    timetable: buildTimetable(demands, random),
    learners,
    employees,
    parents,
    accounts: createAccounts({ employees, learners, parents }),
    ...createGroups(learners, employees),
    sessions: new SessionDesk(now, options.newSecret ?? (() => 'demo')),
    mails: [],
    now,
  };
}

/**
 * Links a colleague to the parent of the same full name by changing the parent in place. The
 * parent takes over the colleague's portrait too, so that one person has one face.
 */
function joinStaffWithParents(employees: Employee[], parents: School['parents']): void {
  for (const employee of employees) {
    const parent = parents.find(
      ({ forename, surname }) => forename === employee.forename && surname === employee.surname,
    );
    if (parent) {
      parent.employeeId = employee.id;
      parent.portrait = employee.portrait;
    }
  }
}

function giveDuties(employees: Employee[], years: Group[], houses: Group[]): void {
  // Only employees with a subject count, and the first three of them are passed over. The next
  // five become heads of year and the four after them heads of house, so there must be at least
  // twelve or the assignment throws.
  const teachers = employees.filter(({ subjectId }) => subjectId).slice(3);
  years.forEach((year, index) => (teachers[index].headOfYearId = year.id));
  houses.forEach((house, index) => (teachers[years.length + index].headOfHouseId = house.id));
}

function createGroups(
  learners: Learner[],
  employees: Employee[],
): Pick<School, 'schoolGroups' | 'learnerGroups' | 'employeeGroups'> {
  // The first two employees own the groups, so the order of the staff list matters here.
  const [first, second] = employees;
  const current = learners.filter(({ status }) => status === 'Current').map(({ id }) => id);
  // Counting starts at index 0, so the first current learner is in every group made this way. With
  // 200 learners, a step of 9 picks indexes 0, 9 and so on to 198, which is 23 members.
  const everyNth = (step: number) => current.filter((_, index) => index % step === 0);
  // The team is whoever shares the first employee's subject, so its name fits only while that
  // employee teaches science.
  const science = employees.filter(({ subjectId }) => subjectId === first.subjectId).map(({ id }) => id);
  const tutors = employees.filter(({ formId }) => formId).map(({ id }) => id);
  return {
    schoolGroups: [
      { id: '1', name: 'Choir', memberIds: everyNth(9) },
      { id: '2', name: 'School council', memberIds: everyNth(20) },
      { id: '3', name: 'Young carers', memberIds: everyNth(31) },
    ],
    learnerGroups: [
      { id: '1', name: 'Science club', ownerId: first.id, global: false, memberIds: everyNth(17) },
      { id: '2', name: 'School play', ownerId: second.id, global: true, memberIds: everyNth(11) },
      { id: '3', name: 'Reading buddies', ownerId: first.id, global: true, memberIds: everyNth(23) },
    ],
    employeeGroups: [
      { id: '1', name: 'Science team', ownerId: first.id, global: false, memberIds: science },
      { id: '2', name: 'Form tutors', ownerId: second.id, global: true, memberIds: tutors },
    ],
  };
}
