import { account } from './account.ts';
import type { Answer, Area, OpenAnswer } from './answer.ts';
import { groups } from './groups.ts';
import { learners } from './learners.ts';
import { messageTemplates } from './message-templates.ts';
import { passwords } from './passwords.ts';
import { personal } from './personal.ts';
import { schoolLookup } from './school-lookup.ts';
import { signIn } from './sign-in.ts';
import { staff } from './staff.ts';
import { status } from './status.ts';

/** Every area that the school's server answers for; a feature adds its own here. */
export const areas: Area[] = [
  schoolLookup,
  signIn,
  passwords,
  account,
  status,
  learners,
  staff,
  groups,
  personal,
  messageTemplates,
];

export const answers: Record<string, Answer> = Object.assign({}, ...areas.map((area) => area.answers));

/** The methods that need nobody to be signed in. */
export const openAnswers: Record<string, OpenAnswer> = Object.assign({}, ...areas.map((area) => area.openAnswers));
