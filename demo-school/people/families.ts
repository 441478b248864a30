/*
 * Invents a school's families: learners, their parents and the links between them. createFamilies
 * adds the known families, then plans random ones until no year has a place left, and last adds
 * applicants and leavers. planFamily only decides names, origins and genders; addFamily turns a
 * plan into records and appends them to two shared lists. Ids come from the lengths of these
 * lists, so one family must be finished before the next begins.
 */
import { dateFromText, dateText, addDays } from '../dates.ts';
import type { Random } from '../random.ts';
import type { Gender, Learner, Parent } from '../school.ts';
import { origins, type Origin } from './names.ts';
import { idAt, type PersonMaker } from './person-maker.ts';

/** The year in which the school year of the demo began. */
const SCHOOL_YEAR = 2026;

interface ChildPlan {
  year: number;
  gender: Gender;
  forename?: string;
}

interface FamilyPlan {
  origin: Origin;
  surname: string;
  parents: { gender: Gender; forename?: string; origin: Origin; surname: string }[];
  children: ChildPlan[];
}

/** The families of the demo's accounts come first, so that they are the same in a school of any size. */
const known: FamilyPlan[] = [
  family(
    'west-african',
    'Osei',
    ['Ama', 'Kwame'],
    [
      { year: 10, gender: 'Male', forename: 'Isaac' },
      { year: 8, gender: 'Female', forename: 'Amara' },
      { year: 7, gender: 'Male', forename: 'Kofi' },
    ],
  ),
  family(
    'indian',
    'Menon',
    ['Priya', 'Sanjay'],
    [
      { year: 9, gender: 'Male', forename: 'Arjun' },
      { year: 7, gender: 'Female', forename: 'Tara' },
    ],
  ),
];

/**
 * The known list above calls this while the module loads, which works because function
 * declarations are hoisted. The originId must exist in origins.
 */
function family(originId: string, surname: string, [mother, father]: string[], children: ChildPlan[]): FamilyPlan {
  const origin = origins.find(({ id }) => id === originId)!;
  return {
    origin,
    surname,
    parents: [
      { gender: 'Female', forename: mother, origin, surname },
      { gender: 'Male', forename: father, origin, surname },
    ],
    children,
  };
}

/** Fills the years with brothers, sisters and only children, and adds some who apply and some who have left. */
export function createFamilies(
  learnerCount: number,
  years: number[],
  random: Random,
  maker: PersonMaker,
): { learners: Learner[]; parents: Parent[] } {
  const learners: Learner[] = [];
  const parents: Parent[] = [];
  // The places add up to learnerCount. For 302 learners in five years, the sums 302 to 306 divided
  // by five give 60, 60, 60, 61 and 61.
  const places = new Map(years.map((year, index) => [year, Math.floor((learnerCount + index) / years.length)]));
  const add = (plan: FamilyPlan, status: Learner['status']) =>
    addFamily(plan, status, learners, parents, random, maker);

  for (const plan of known) {
    // Known children use up places too. In a very small school a year can fall below zero, which
    // openYears treats as full.
    plan.children.forEach(({ year }) => places.set(year, places.get(year)! - 1));
    add(plan, 'Current');
  }
  for (let open = openYears(places); open.length; open = openYears(places)) {
    const wanted = random.pick([1, 1, 1, 2, 2, 3]);
    // The years chosen are all different, so no two children of such a family share one, and the
    // eldest comes first. If fewer years are open than wanted, the family is smaller.
    const chosen = random
      .shuffled(open)
      .slice(0, wanted)
      .sort((one, other) => other - one);
    chosen.forEach((year) => places.set(year, places.get(year)! - 1));
    add(planFamily(chosen, random), 'Current');
  }
  // These sixteen come on top of learnerCount and take no places.
  for (let count = 0; count < 8; count++) {
    add(planFamily([6], random), 'Applicant');
    add(planFamily([12], random), 'Leaver');
  }
  return { learners, parents };
}

function openYears(places: Map<number, number>): number[] {
  return [...places].filter(([, left]) => left > 0).map(([year]) => year);
}

function planFamily(years: number[], random: Random): FamilyPlan {
  const origin = random.pick(origins);
  const surname = random.pick(origin.surnames);
  const mixed = random.chance(0.2) ? random.pick(origins) : origin;
  // A parent of another origin gets a surname from there. Within one origin a second surname is
  // drawn only by chance, and the draw may repeat the first.
  const otherSurname = mixed !== origin || random.chance(0.25) ? random.pick(mixed.surnames) : surname;
  const genders: Gender[] = random.chance(0.5) ? ['Female', 'Male'] : ['Male', 'Female'];
  const parents = [
    { gender: genders[0], origin, surname },
    { gender: genders[1], origin: mixed, surname: otherSurname },
  ];
  const joined = otherSurname !== surname && random.chance(0.3) ? `${surname}-${otherSurname}` : surname;
  // A single parent is the first of the two, whose origin the children share; the children may
  // still have the double surname.
  return {
    origin,
    surname: joined,
    parents: random.chance(0.18) ? parents.slice(0, 1) : parents,
    children: years.map((year) => ({ year, gender: random.pick<Gender>(['Female', 'Male']) })),
  };
}

function addFamily(
  plan: FamilyPlan,
  status: Learner['status'],
  learners: Learner[],
  parents: Parent[],
  random: Random,
  maker: PersonMaker,
): void {
  const home = maker.home();
  // Parents and children point at each other, so both sets of ids are worked out before anybody is
  // added. With 5 learners in the list, two children get places 5 and 6, the same that
  // learners.length gives when they are pushed. The parents share one childIds array, and the
  // children one parentIds array.
  const childIds = plan.children.map((_, index) => idAt('learner', learners.length + index));
  const parentIds = plan.parents.map((_, index) => idAt('parent', parents.length + index));
  for (const { gender, origin, surname, forename } of plan.parents) {
    parents.push({
      ...maker.make(idAt('parent', parents.length), 'adult', gender, origin, surname, forename),
      learnerIds: childIds,
      relationship: gender === 'Female' ? 'Mother' : 'Father',
      ...home,
      mobile: `07700 900${random.between(100, 999)}`,
      employeeId: null,
    });
  }
  // Form, house and classes stay empty here; placeLearners fills them for current learners only.
  for (const { year, gender, forename } of plan.children) {
    // Year 10 gives 2026 - 10 - 5 = 2011. The child is born within 365 days from that September
    // and so turns 15 during the school year.
    const autumn = dateFromText(`${SCHOOL_YEAR - year - 5}-09-01`);
    learners.push({
      ...maker.make(idAt('learner', learners.length), 'child', gender, plan.origin, plan.surname, forename),
      ...home,
      birthDate: dateText(addDays(autumn, random.between(0, 364))),
      status,
      yearId: String(year),
      formId: '',
      houseId: '',
      classIds: [],
      parentIds,
      admissionDate: `${SCHOOL_YEAR - Math.max(0, year - 7)}-09-03`,
      leavingDate: status === 'Leaver' ? `${SCHOOL_YEAR}-07-17` : null,
      homeLanguage: random.chance(0.4) ? 'English' : plan.origin.language,
      ethnicity: plan.origin.ethnicity,
    });
  }
}
