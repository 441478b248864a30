import { findById, type Employee, type Learner, type Parent, type School } from './school.ts';

/** What everybody at the invented school signs in with at first. */
export const PASSWORD = 'demo-school';

export type Role = 'employee' | 'learner' | 'parent';

export type Username = 'employee' | 'headofyear' | 'parent' | 'staffparent' | 'learner';

export interface Account {
  username: Username;
  password: string;
  /** The id of the person as the client knows the user. */
  personId: string;
  types: Role[];
  /** The parent record of a parent, also of one who works at the school. */
  parentId: string | null;
  rights: 'all' | 'few' | 'own';
}

/** The three accounts that the demo offers; their answers lie in folders of these names. */
export const demoAccounts = ['employee', 'parent', 'learner'] as const;

export type DemoAccount = (typeof demoAccounts)[number];

export function createAccounts(people: Pick<School, 'employees' | 'learners' | 'parents'>): Account[] {
  const teacher = people.employees[0];
  const headOfYear = people.employees.find((employee) => employee.headOfYearId)!;
  const parent = people.parents[0];
  const staffParent = people.parents.find((candidate) => candidate.employeeId)!;
  const learner = findById(people.learners, parent.learnerIds[0])!;
  return [
    account('employee', teacher.id, ['employee'], null, 'all'),
    account('headofyear', headOfYear.id, ['employee'], null, 'few'),
    account('parent', parent.id, ['parent'], parent.id, 'own'),
    account('staffparent', staffParent.employeeId!, ['employee', 'parent'], staffParent.id, 'few'),
    account('learner', learner.id, ['learner'], null, 'own'),
  ];
}

function account(
  username: Username,
  personId: string,
  types: Role[],
  parentId: string | null,
  rights: Account['rights'],
): Account {
  return { username, password: PASSWORD, personId, types, parentId, rights };
}

export function personOf(account: Account, school: School): Employee | Learner | Parent {
  const lists = { employee: school.employees, learner: school.learners, parent: school.parents };
  return findById<Employee | Learner | Parent>(lists[account.types[0]], account.personId)!;
}

export function childrenOf(account: Account, school: School): Learner[] {
  const parent = findById(school.parents, account.parentId);
  return (parent?.learnerIds ?? []).map((id) => findById(school.learners, id)!);
}
