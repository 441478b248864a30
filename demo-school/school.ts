import type { Account } from './accounts.ts';
import type { Pictures } from './pictures/pictures.ts';
import type { Period, TimetableEntry } from './timetable.ts';
import type { SessionDesk } from './sessions.ts';

export type Gender = 'Female' | 'Male';

export interface Person {
  id: string;
  title: string;
  forename: string;
  surname: string;
  gender: Gender;
  email: string;
  phone: string;
  birthDate: string;
  address: string;
  postCode: string;
  /** The name of the person's picture among the portraits. */
  portrait: string;
}

export interface Learner extends Person {
  status: 'Current' | 'Applicant' | 'Leaver';
  yearId: string;
  formId: string;
  houseId: string;
  classIds: string[];
  parentIds: string[];
  admissionDate: string;
  leavingDate: string | null;
  homeLanguage: string;
  ethnicity: string;
}

export interface Employee extends Person {
  job: string;
  subjectId: string | null;
  roomId: string;
  /** Initials as they stand on timetables, such as "H Marsh". */
  shortName: string;
  formId: string | null;
  headOfYearId: string | null;
  headOfHouseId: string | null;
}

export interface Parent extends Person {
  learnerIds: string[];
  relationship: 'Mother' | 'Father';
  mobile: string;
  /** The same person's staff record, for parents who work at the school. */
  employeeId: string | null;
}

export type Group = {
  id: string;
  name: string;
};

export interface Form extends Group {
  yearId: string;
  tutorId: string;
}

export interface Subject extends Group {
  short: string;
}

/** A class: those who learn one subject together with one teacher. */
export interface TeachingGroup extends Group {
  subjectId: string;
  yearId: string;
  teacherId: string;
  learnerIds: string[];
}

/** A named list of people that the school keeps, such as the choir. */
export interface MemberGroup extends Group {
  memberIds: string[];
}

/** A list that a member of staff keeps. */
export interface UserGroup extends MemberGroup {
  ownerId: string;
  global: boolean;
}

/** An e-mail that the school would have sent. */
export interface Mail {
  to: string;
  subject: string;
  link: string;
}

/** Everything about the invented school, and what has been written to it since it was opened. */
export interface School {
  id: number;
  name: string;
  /** The crest and the portraits, once they are loaded. */
  pictures: Pictures;
  /** The server holds other schools too, so a call before sign-in must name the school. */
  severalSchools: boolean;
  /** Where the school's server answers; empty while only the demo's files are written. */
  address: string;
  years: Group[];
  forms: Form[];
  houses: Group[];
  subjects: Subject[];
  rooms: Group[];
  classes: TeachingGroup[];
  periods: Period[];
  timetable: TimetableEntry[];
  learners: Learner[];
  employees: Employee[];
  parents: Parent[];
  accounts: Account[];
  schoolGroups: MemberGroup[];
  learnerGroups: UserGroup[];
  employeeGroups: UserGroup[];
  sessions: SessionDesk;
  mails: Mail[];
  now(): Date;
}

/** The classes that a person learns or teaches in, by id. */
export function classIdsOf(person: Learner | Employee | Parent | undefined, { classes }: School): string[] {
  if (!person || 'relationship' in person) return [];
  return 'classIds' in person
    ? person.classIds
    : classes.filter(({ teacherId }) => teacherId === person.id).map(({ id }) => id);
}

/** A person's picture as base64 text of a PNG. */
export function photoOf(person: Person, school: School): string | null {
  return school.pictures.get(person.portrait) ?? null;
}

/** Those whose picture the school keeps: learners, staff, and parents with an account. */
export function photographed({ learners, employees, parents, accounts }: School): Person[] {
  return [...learners, ...employees, ...parents.filter(({ id }) => accounts.some(({ parentId }) => parentId === id))];
}

export function fullName(person: Person): string {
  return `${person.forename} ${person.surname}`;
}

export function findById<T extends { id: string }>(list: T[], id: unknown): T | undefined {
  return list.find((entry) => entry.id === String(id));
}
