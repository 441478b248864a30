import { childrenOf, type Account } from '../accounts.ts';
import { findById, type School } from '../school.ts';
import { Refusal, textOf, type Params } from './answer.ts';

/** The one whom a call names, else the caller. Staff may name anybody, and parents a child of theirs. */
export function namedPerson(params: Params, school: School, account: Account): string {
  const id = textOf(params['learner_id'] ?? params['employee_id']) || account.personId;
  if (id === account.personId || account.types.includes('employee') || findById(childrenOf(account, school), id))
    return id;
  throw new Refusal('This is not your child.');
}
