/*
 * Keeps the school's medical tests and test kits, and answers the calls that list, submit,
 * allocate and sum them up. They work on the one record that testing gives for a school: a flat
 * list of tests and a count of kits per person. seenBy decides whose tests an account may see, and
 * withTests groups the flat list by person. Tests and kits point at the school's own person
 * objects, so people are compared by identity, not by id.
 */
import type { Account } from '../accounts.ts';
import { addDays, dateText } from '../dates.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, fullName, type Person, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Area } from './answer.ts';
import { learnersFor } from './learners.ts';

interface Test {
  id: string;
  person: Person;
  /** "YYYY-MM-DD HH:mm" */
  scheduled: string;
  /**
   * Missing until the test has been taken; this is what tells open tests from done ones.
   */
  result?: string;
  submitted?: Date;
}

/**
 * Other results, such as 'negative', have no entry and are answered without guidance.
 */
const GUIDANCE: Record<string, string> = {
  positive: 'Please stay at home and rest.\nThe school office will ring you today.',
  void: 'The test gave no result.\nPlease take another one with a fresh kit.',
};

export const testing = ownRecords('medical tests', (school) => {
  const people: Person[] = [...school.employees.slice(0, 3), ...school.learners.slice(0, 4)];
  const tests = people.flatMap((person, place) =>
    [-7, 0, 7].map((days, week): Test => {
      const day = dateText(addDays(school.now(), days));
      // Only last week's test is done; for the others `done` is false, and spreading that adds
      // nothing. The minutes run from 41 to 53 for seven people, so they stay at two digits.
      const done = week === 0 && { result: 'negative', submitted: new Date(`${day}T08:${41 + place * 2}`) };
      // Three ids to a person, without gaps: the second person (place 1) has 4, 5 and 6.
      return { id: String(place * 3 + week + 1), person, scheduled: `${day} 08:30`, ...done };
    }),
  );
  return { tests, kits: new Map(people.map((person) => [person, 2])) };
});

/** Tests that learners and staff take week by week. */
export const medicalTests: Area = {
  answers: {
    'Quorvel.MedicalTests': (_, school, { account }) => ({
      participants: withTests(seenBy(account, school), school).map(({ person, tests }) => ({
        id: person.id,
        name: fullName(person),
        requests: tests.map(({ id, scheduled, result }) => ({ id, scheduled, result })),
      })),
      // In the demo this file also answers a result.
      ...(!school.address && { guidance: 'Thank you.\nThe school office will ring you if anything is to be done.' }),
    }),
    'Quorvel.MedicalTestResultSubmit': ({ request_id, result }, school, { account }) => {
      const test = findById(testing(school).tests, request_id);
      if (!test || !seenBy(account, school).includes(test.person)) throw new Refusal('This test is not yours.');
      Object.assign(test, { result: textOf(result), submitted: school.now() });
      const { kits } = testing(school);
      // Each submitted result uses up one kit, but the count stops at 0.
      kits.set(test.person, Math.max((kits.get(test.person) ?? 0) - 1, 0));
      return { guidance: GUIDANCE[textOf(result)] };
    },
    'Quorvel.MedicalTestAllocate': ({ learner_ids, employee_ids, times, test_kit_count }, school, { account }) => {
      if (account.rights !== 'all') throw new Refusal('Only the school office allocates tests.');
      const { tests, kits } = testing(school);
      // Asked for once and counted on from there, so that each new test gets the next number.
      let id = Number(nextId(tests));
      const named = (people: Person[], ids: unknown) => people.filter((person) => idsOf(ids)?.includes(person.id));
      for (const person of [...named(school.learners, learner_ids), ...named(school.employees, employee_ids)]) {
        // Kits are added even when the call names no times and so plans no test.
        kits.set(person, (kits.get(person) ?? 0) + Number(test_kit_count));
        for (const scheduled of idsOf(times) ?? []) tests.push({ id: String(id++), person, scheduled });
      }
      return {};
    },
    // Asked without a type, as for the demo's one file, it gives both lists.
    'Quorvel.MedicalTestDashboard': ({ type }, school, { account }) => {
      const seen = new Set(seenBy(account, school));
      const rowsOf = (people: Person[]) =>
        withTests(
          people.filter((person) => seen.has(person)),
          school,
        ).map((entry) => dashboardRow(entry, school));
      return {
        ...(type !== 'learner' && { employees: rowsOf(school.employees) }),
        ...(type !== 'employee' && { learners: rowsOf(school.learners) }),
      };
    },
  },
  files: [
    { method: 'Quorvel.MedicalTests' },
    { method: 'Quorvel.MedicalTestDashboard' },
    { method: 'Quorvel.MedicalTestAllocate' },
  ],
};

/** The office sees everybody; the others themselves and their children. */
function seenBy(account: Account, school: School): Person[] {
  if (account.rights === 'all') return [...school.employees, ...school.learners];
  // Without the employee type, a teacher who is also a parent is looked up as a parent here and
  // not as staff.
  const family = learnersFor({ ...account, types: account.types.filter((type) => type !== 'employee') }, school);
  return [...school.employees.filter(({ id }) => id === account.personId), ...family];
}

function withTests(people: Person[], school: School): { person: Person; tests: Test[] }[] {
  // The map keeps the order of `people`, and tests of anybody outside it are passed over.
  const byPerson = new Map(people.map((person) => [person, { person, tests: [] as Test[] }]));
  for (const test of testing(school).tests) byPerson.get(test.person)?.tests.push(test);
  return [...byPerson.values()].filter(({ tests }) => tests.length);
}

function dashboardRow({ person, tests }: { person: Person; tests: Test[] }, school: School): object {
  // Undefined for an employee, whose row then has no form or year.
  const learner = school.learners.find((one) => one === person);
  const last = tests.findLast(({ result }) => result);
  // The stored time names no zone, so it is read as local time and then given in UTC: where clocks
  // are one hour ahead of UTC, 08:30 becomes 07:30.
  const timeOf = (test?: Test) => test && new Date(test.scheduled.replace(' ', 'T')).toISOString();
  return {
    name: fullName(person),
    form: findById(school.forms, learner?.formId)?.name,
    year: findById(school.years, learner?.yearId)?.name,
    unused_tests: testing(school).kits.get(person),
    result: last?.result,
    test_date: timeOf(last),
    last_submitted_time: last?.submitted?.toISOString(),
    next_scheduled: timeOf(tests.find(({ result }) => !result)),
  };
}
