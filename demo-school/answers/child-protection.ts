/*
 * Keeps a school's child protection referrals and their statuses, and answers calls that list,
 * add, update and export them. The records are built from a handful of sample texts, and later
 * calls change them in place. Two guards wrap the answers: any employee may add a referral and see
 * a short form of their own, while the rest is for the safeguarding team. Reads go through
 * `listed`, which joins learner, year and form to a referral, and a call for a single referral
 * finds it with `referralOf`.
 */
import type { Account } from '../accounts.ts';
import { addDays, dateText, timeText } from '../dates.ts';
import { smallPdf } from '../pdf.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, fullName, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';
import { capabilitiesOf, safeguardingTeam } from './capabilities.ts';

/**
 * `texts` holds the free text under the names that the calls use for it. A `status_id` of null
 * means that no status has been chosen yet.
 */
interface Referral {
  id: string;
  learner_id: string;
  created: string;
  acknowledged: boolean;
  referral_employee_id: string;
  referred_to_employee_id: string;
  status_id: string | null;
  texts: Record<string, string>;
}

/**
 * Newest first. The position of an entry also picks its learner, date, people and status below, so
 * a sixth entry needs a sixth value in the lists of days and statuses there.
 */
const concerns: Record<string, string>[] = [
  {
    details: 'Has seemed tired in the first lesson all week, and quieter than usual.',
    disclosure: 'Said that the new baby wakes everybody at night.',
    occurred: 'Every morning this week',
    location: 'Room 12',
    referrer_action: 'Had a short talk after the lesson.',
  },
  { details: 'Has come without lunch three times this month.', location: 'Dining hall' },
  {
    details: 'Spends breaks alone since a close friend moved away.',
    referrer_action: 'Suggested the lunchtime art club.',
    decision_description: 'The form tutor checks in each Friday.',
    decision_reason: 'A familiar adult is the best first step.',
  },
  {
    details: 'Often late since the family moved house.',
    decision_description: 'Rang home and arranged a bus pass.',
    decision_reason: 'The walk now takes almost an hour.',
  },
  {
    details: 'Worried about the mock exams, and asked to talk to somebody.',
    decision_description: 'Two meetings with the school counsellor.',
    decision_reason: 'The learner asked for it.',
  },
];

/**
 * Handlers write straight to the objects that this returns, so changes last only as long as the
 * same records come back for the same school.
 */
export const safeguarding = ownRecords('child protection', (school) => {
  const team = safeguardingTeam(school);
  const current = school.learners.filter(({ status }) => status === 'Current');
  // Ids count down from 5 to 1, so the newest referral has the highest. With 100 current learners
  // the five would be those at places 11, 48, 85, 22 and 59. Times run from 14:15 for the first to
  // 10:43 for the last. The first two are not acknowledged and have no status. Referred cases
  // alternate between the last two of the team, so it needs at least two people.
  const referrals = concerns.map((texts, index): Referral => ({
    id: String(concerns.length - index),
    learner_id: current[(index * 37 + 11) % current.length].id,
    created: `${dateText(addDays(school.now(), -[3, 4, 10, 18, 33][index]))} ${14 - index}:${15 + index * 7}:00`,
    acknowledged: index > 1,
    referral_employee_id: school.employees[index % 2 ? index + 6 : 0].id,
    referred_to_employee_id: team.at(-1 - (index % 2))!.id,
    status_id: [null, null, '1', '2', '3'][index],
    texts,
  }));
  const statuses = ['Keeping an eye on it', 'Talking with the family', 'Closed'].map((name, index) => ({
    id: String(index + 1),
    name,
    deleted: false,
  }));
  return { referrals, statuses };
});

const isOfTeam = (account: Account, school: School) => !!capabilitiesOf(account, school)['child_protection.team'];

/**
 * Wraps an answer in a check that runs on every call and before the answer itself, so a refused
 * call reads and changes nothing.
 */
const only =
  (mayAsk: typeof isOfTeam) =>
  (answer: Answer): Answer =>
  (params, school, session) => {
    if (!mayAsk(session.account, school)) throw new Refusal('You do not have the right to these records.');
    return answer(params, school, session);
  };
/**
 * These run while the module loads, and so does `forStaff(add)` further down. That works because
 * `add` is a function declaration, which is hoisted; as a `const` at the end of the file it would
 * not exist yet.
 */
const forStaff = only(({ types }) => types.includes('employee'));
const forTeam = only(isOfTeam);

/** Concerns about learners, and what the safeguarding team makes of them. */
export const childProtection: Area = {
  answers: {
    'Quorvel.ChildProtectionReferralsFromMe': forStaff((_, school, { account }) => ({
      referrals: safeguarding(school)
        .referrals.filter((referral) => referral.referral_employee_id === account.personId)
        .map((referral) => listed(referral, school))
        .map(({ id, learner, created, acknowledged }) => ({ id, learner, created, acknowledged })),
    })),
    'Quorvel.ChildProtectionReferralAdd': forStaff(add),
    'Quorvel.ChildProtectionReferrals': forTeam((_, school) => ({
      referrals: safeguarding(school).referrals.map((referral) => listed(referral, school)),
      status_options: safeguarding(school).statuses,
    })),
    'Quorvel.ChildProtectionReferral': forTeam(({ id }, school) => {
      const { referrals, statuses } = safeguarding(school);
      // The texts are spread beside the other fields, so the client gets `details` and the like at
      // the top level rather than under `texts`.
      const whole = (referral: Referral) => ({ ...listed(referral, school), ...referral.texts });
      return {
        referral: whole(referralOf(id, school)),
        status_options: statuses,
        // One file serves the demo, and the client picks from it.
        ...(!school.address && { referrals: referrals.map(whole) }),
      };
    }),
    'Quorvel.ChildProtectionReferralUpdate': forTeam((params, school) => {
      // An unknown id is refused here, before anything is written.
      const referral = referralOf(params['id'], school);
      referral.acknowledged = !!params['acknowledged'];
      // An empty choice is stored as null, the same value that a new referral has.
      referral.status_id = textOf(params['status_id']) || null;
      // What the referrer wrote is kept, and only the two decision texts are replaced. Both are
      // written on each update, so a caller who wants to keep one has to send it again.
      referral.texts = { ...referral.texts, ...textsOf(params, ['decision_description', 'decision_reason']) };
      return {};
    }),
    'Quorvel.ChildProtectionReferralsLog': forTeam(({ referral_ids }, school) => ({
      filename: 'Referral log.pdf',
      mime_type: 'application/pdf',
      content: smallPdf(`${school.name}, log of referrals ${idsOf(referral_ids)?.join(', ')}`),
    })),
    'Quorvel.ChildProtectionReferralPDF': forTeam(({ id }, school) => ({
      document: smallPdf(`${school.name}, referral ${referralOf(id, school).id}`),
    })),
    'Quorvel.ChildProtectionReferralStatusAdd': forTeam(({ name }, school) => {
      // A name made only of spaces is refused too, though an accepted name is stored as it was
      // typed.
      if (!textOf(name).trim()) throw new Refusal('Please give the status a name.');
      const { statuses } = safeguarding(school);
      const id = nextId(statuses);
      statuses.push({ id, name: textOf(name), deleted: false });
      return { status_id: id };
    }),
    'Quorvel.ChildProtectionReferralStatusDelete': forTeam(({ id }, school) => {
      // The status is marked and not removed, so referrals that carry its id can still find its
      // name.
      const status = findById(safeguarding(school).statuses, id);
      if (!status) throw new Refusal('This status is no longer there.');
      status.deleted = true;
      return {};
    }),
  },
  // Outside the team there is no badge at all, not even a zero. With the sample records the team
  // sees 2, and each acknowledged referral lowers the count.
  badges: (school, account) => {
    if (!isOfTeam(account, school)) return {};
    const open = safeguarding(school).referrals.filter(({ acknowledged }) => !acknowledged);
    return { childprotection: { open_referrals: open.length } };
  },
  alwaysSent: ['referral'],
  files: ({ learners }) => [
    { method: 'Quorvel.ChildProtectionReferralsFromMe' },
    { method: 'Quorvel.ChildProtectionReferrals' },
    { method: 'Quorvel.ChildProtectionReferral', params: { id: 1 } },
    { method: 'Quorvel.ChildProtectionReferralsLog', params: { referral_ids: [1, 2] } },
    { method: 'Quorvel.ChildProtectionReferralUpdate', params: { id: 1, acknowledged: true } },
    { method: 'Quorvel.ChildProtectionReferralAdd', params: { learner_id: learners[0].id, details: 'Seems tired.' } },
    { method: 'Quorvel.ChildProtectionReferralStatusAdd', params: { name: 'Waiting for a call' } },
    { method: 'Quorvel.ChildProtectionReferralStatusDelete', params: { id: 1 } },
  ],
};

function add(params: Params, school: School): object {
  const learner = findById(school.learners, params['learner_id']);
  if (!learner) throw new Refusal('This learner is no longer at the school.');
  const { referrals } = safeguarding(school);
  // Put at the front, because the list runs from newest to oldest.
  referrals.unshift({
    id: nextId(referrals),
    learner_id: learner.id,
    created: `${dateText(school.now())} ${timeText(school.now())}:00`,
    acknowledged: false,
    referral_employee_id: textOf(params['referral_employee_id']),
    referred_to_employee_id: textOf(params['referred_to_employee_id']),
    status_id: null,
    texts: textsOf(params, ['details', 'disclosure', 'occurred', 'location', 'referrer_action']),
  });
  return {};
}

/**
 * Copies just the named fields, so other parameters of the call never end up among the texts.
 */
function textsOf(params: Params, names: string[]): Record<string, string> {
  return Object.fromEntries(names.map((name) => [name, textOf(params[name])]));
}

/**
 * Throws instead of returning undefined, so callers can use the result without a check of their
 * own.
 */
function referralOf(id: unknown, school: School): Referral {
  const referral = findById(safeguarding(school).referrals, id);
  if (!referral) throw new Refusal('This referral is no longer there.');
  return referral;
}

/**
 * Takes `texts` out, so that lists stay short; `whole` adds them back for a single referral. The
 * learner must still be among the school's learners, while a missing year or form just leaves its
 * name undefined.
 */
function listed({ texts: _texts, ...referral }: Referral, school: School) {
  const learner = findById(school.learners, referral.learner_id)!;
  return {
    ...referral,
    learner: {
      name: fullName(learner),
      year_group: findById(school.years, learner.yearId)?.name,
      form_group: findById(school.forms, learner.formId)?.name,
    },
  };
}
