import { findById, type Employee, type Learner, type Parent, type Person, type School } from '../school.ts';
import type { Session } from '../sessions.ts';
import { Refusal, textOf, type Area, type DemoFile } from './answer.ts';
import { admissionNumberOf, learnersFor } from './learners.ts';

/** A person's own details, as the account page shows them. */
export const personal: Area = {
  answers: {
    'Quorvel.Personal': (params, school, session) => {
      const id = textOf(params['learner_id'] ?? params['employee_id'] ?? params['parent_id']);
      return { personal: details(id, school, session) };
    },
  },
  files: ({ learners, employees }) => [
    ...learners.map(({ id }) => file(id, { learner_id: id })),
    ...employees.map(({ id }) => file(id, { employee_id: id })),
  ],
};

function file(id: string, params: DemoFile['params']): DemoFile {
  return { method: 'Quorvel.Personal', path: `Quorvel/PersonalInfo/${id}/Quorvel.Personal.json`, params };
}

/** Everybody sees themselves; staff see each other and every learner, parents their children. */
function details(id: string, school: School, { account }: Session): object {
  const learner = findById(learnersFor(account, school), id);
  if (learner) {
    return learnerDetails(learner, school);
  }
  const colleagues = account.types.includes('employee') ? school.employees : [];
  const person = findById<Employee | Parent>(
    [...colleagues, ...school.parents.filter((p) => p.id === account.parentId)],
    id,
  );
  if (!person) {
    throw new Refusal('You may not see the details of this person.');
  }
  return personDetails(person);
}

function personDetails(person: Person): object {
  return {
    title: person.title,
    forename: person.forename,
    surname: person.surname,
    gender: person.gender,
    date_of_birth: person.birthDate,
    address: person.address,
    post_code: person.postCode,
    phone: person.phone,
    email: person.email,
  };
}

function learnerDetails(learner: Learner, school: School): object {
  const form = findById(school.forms, learner.formId);
  const tutor = findById(school.employees, form?.tutorId);
  const number = Number(learner.id) - 200000;
  return {
    ...personDetails(learner),
    personal_pronouns: learner.gender === 'Female' ? 'She/her' : 'He/him',
    year_group: { name: findById(school.years, learner.yearId)?.name ?? '' },
    house_group: { name: findById(school.houses, learner.houseId)?.name ?? '' },
    form_group: form && {
      id: form.id,
      name: form.name,
      employee: tutor && { id: tutor.id, title: tutor.title, forename: tutor.forename, surname: tutor.surname },
    },
    admission_date: learner.admissionDate,
    admission_number: admissionNumberOf(learner),
    unique_learner_number: String(9100000000 + number * 37),
    exam_candidate_number: String(1000 + number),
    ethnicity: learner.ethnicity,
    national_identity: 'British',
    languages: { home: learner.homeLanguage, first: learner.homeLanguage },
    parental_consents: [
      { description: 'Photos in school displays', granted: true },
      { description: 'Photos on the school website', granted: number % 3 !== 0 },
      { description: 'Local trips on foot', granted: true },
    ],
  };
}
