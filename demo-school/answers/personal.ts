/*
 * Gives the personal details of a learner, colleague or parent, as far as the caller may see them.
 * details finds the person among those open to the account and refuses otherwise; learnerDetails
 * adds school facts to what personDetails gives for anybody. The list of files covers every
 * learner and employee.
 */
import { findById, type Learner, type Person, type School } from '../school.ts';
import type { Session } from '../sessions.ts';
import { Refusal, textOf, type Area, type Params } from './answer.ts';
import { admissionNumberOf, learnersFor } from './learners.ts';

/** A person's own details, as the account page shows them. */
export const personal: Area = {
  answers: {
    'Quorvel.Personal': (params, school, session) => {
      return { personal: details(params, school, session) };
    },
  },
  // A file is named after a number, which a learner and a colleague may share.
  files: ({ learners, employees }) => {
    // The Set keeps a number shared by a learner and an employee from giving two files of one
    // path. Such a number gets one file, with the learner's call first and the employee's under
    // others.
    const numbers = [...new Set([...learners, ...employees].map(({ id }) => id))];
    return numbers.map((id) => {
      const [first, ...others] = [
        ...(findById(learners, id) ? [{ learner_id: id }] : []),
        ...(findById(employees, id) ? [{ employee_id: id }] : []),
      ];
      return {
        method: 'Quorvel.Personal',
        path: `Quorvel/PersonalInfo/${id}/Quorvel.Personal.json`,
        params: first,
        others: others.map((when) => ({ when })),
      };
    });
  },
};

/** Everybody sees themselves; staff see each other and every learner, parents their children. */
function details({ learner_id, employee_id, parent_id }: Params, school: School, { account }: Session): object {
  // The first match wins: learner, then colleague, then parent. Learners are sought only among
  // those the account may see, colleagues only for an employee, and a parent only if it is the
  // account's own parentId.
  const learner = findById(learnersFor(account, school), learner_id);
  if (learner) return learnerDetails(learner, school);
  const colleague = account.types.includes('employee') && findById(school.employees, employee_id);
  const person = colleague || (textOf(parent_id) === account.parentId && findById(school.parents, parent_id));
  if (!person) throw new Refusal('You may not see the details of this person.');
  return personDetails(person);
}

/**
 * Names each field to be sent, so a field added to Person stays private until it is listed here.
 */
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
  // A learner may have no form, and a form no tutor; the answer then lacks that part instead of
  // failing.
  const form = findById(school.forms, learner.formId);
  const tutor = findById(school.employees, form?.tutorId);
  // The made-up numbers below follow from the id, so they are the same on each call. Learner
  // 200012 gives 12, hence 9100000444, the candidate number 1012 and, as 12 divides by 3, no
  // consent for the website.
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
