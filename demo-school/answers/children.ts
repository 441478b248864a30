import { childrenOf } from '../accounts.ts';
import type { School } from '../school.ts';
import type { OtherAnswer } from './answer.ts';

/** An answer of their own for each child of the demo's parent. */
export function forEachChild(school: School): OtherAnswer[] {
  const parent = school.accounts.find(({ username }) => username === 'parent')!;
  return childrenOf(parent, school).map(({ id }) => ({ when: { learner_id: id } }));
}

/** The same for a file whose own answer is the first child's. */
export const forSiblings = (school: School) => forEachChild(school).slice(1);
