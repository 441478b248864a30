import { account } from './account.ts';
import type { Answer, Area, OpenAnswer } from './answer.ts';
import { behaviourLookups } from './behaviour-lookups.ts';
import { dashboard } from './dashboard.ts';
import { documents } from './documents.ts';
import { groups } from './groups.ts';
import { learnerDetails } from './learner-details.ts';
import { learners } from './learners.ts';
import { links } from './links.ts';
import { messageTemplates } from './message-templates.ts';
import { passwords } from './passwords.ts';
import { payments } from './payments.ts';
import { personal } from './personal.ts';
import { profiles } from './profiles.ts';
import { registers } from './registers.ts';
import { reportCards } from './report-cards.ts';
import { schoolLookup } from './school-lookup.ts';
import { seating } from './seating.ts';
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
  links,
  payments,
  registers,
  learnerDetails,
  reportCards,
  behaviourLookups,
  documents,
  profiles,
  seating,
  dashboard,
];

export const answers: Record<string, Answer> = Object.assign({}, ...areas.map((area) => area.answers));

/** The methods that need nobody to be signed in. */
export const openAnswers: Record<string, OpenAnswer> = Object.assign({}, ...areas.map((area) => area.openAnswers));
