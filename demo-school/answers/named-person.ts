import { personOf, type Account } from '../accounts.ts';
import { findById, type Person, type School } from '../school.ts';
import { Refusal, type Params } from './answer.ts';
import { learnersFor } from './learners.ts';

/** The one whom a call names, else the caller. Staff may name anybody, and parents a child of theirs. */
export function namedPerson({ learner_id, employee_id }: Params, school: School, account: Account): Person {
  if (!learner_id && !employee_id) return personOf(account, school);
  const colleagues = account.types.includes('employee') ? school.employees : [];
  const person = learner_id ? findById(learnersFor(account, school), learner_id) : findById(colleagues, employee_id);
  if (!person) throw new Refusal('This is not your child.');
  return person;
}
