/*
 * Answers with a learner's special needs, strategies and medical record, and lets those with the
 * right add or delete strategies. Every reading passes learnerOf, which refuses learners outside
 * the account's reach, and every change passes strategiesToChange, which asks capabilitiesOf for
 * the right. Strategies are held in a list for the school and can change; needs and health give
 * the same content for each learner who has a record, with dates counted back from today.
 */
import type { Account } from '../accounts.ts';
import { addDays, dateText } from '../dates.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, type Learner, type School } from '../school.ts';
import { Refusal, textOf, type Area } from './answer.ts';
import { capabilitiesOf } from './capabilities.ts';
import { forSiblings } from './children.ts';
import { learnersFor } from './learners.ts';

/** As in a register's details, some learners have nothing on record. */
const hasRecord = ({ id }: Learner) => Number(id) % 7 !== 1;

/**
 * Starts with one strategy for each learner on record and reuses the learner's id as its own. The
 * two are separate fields all the same: strategies added later get the next free id and may belong
 * to any learner.
 */
export const strategies = ownRecords('strategies', ({ learners }) =>
  learners.filter(hasRecord).map(({ id }) => ({
    id,
    learnerId: id,
    title: 'Reading',
    strategy: 'Hand out texts a day before. More at https://reading.example/slow-readers',
  })),
);

/**
 * Leaves out learnerId, which the reader has already asked by.
 */
export const strategiesOf = (learner: Learner, school: School) =>
  strategies(school)
    .filter(({ learnerId }) => learnerId === learner.id)
    .map(({ id, title, strategy }) => ({ id, title, strategy }));

/** Special needs with their strategies, and medical records. */
export const care: Area = {
  answers: {
    'Quorvel.SEN': ({ learner_id }, school, { account }) => {
      const learner = learnerOf(learner_id, account, school);
      // Spreading false adds nothing, so a learner without a record gets the strategies alone, and
      // that list may be empty.
      return {
        details: {
          ...(hasRecord(learner) && needs(school)),
          strategies: strategiesOf(learner, school),
        },
      };
    },
    'Quorvel.SENStrategyAdd': ({ learner_id, title, strategy }, school, { account }) => {
      // Asks for the right first, so somebody without it is refused before the learner is looked
      // up.
      const all = strategiesToChange(account, school);
      const learnerId = learnerOf(learner_id, account, school).id;
      all.push({ id: nextId(all), learnerId, title: textOf(title), strategy: textOf(strategy) });
      return {};
    },
    'Quorvel.SENStrategyDelete': ({ id }, school, { account }) => {
      const all = strategiesToChange(account, school);
      const strategy = findById(all, id);
      if (!strategy) throw new Refusal('This strategy is no longer there.');
      // Removes it from the held list in place, so the next reading no longer shows it.
      all.splice(all.indexOf(strategy), 1);
      return { deleted_id: Number(strategy.id) };
    },
    'Quorvel.Medical': ({ learner_id }, school, { account }) => ({
      medical: {
        have_emergency_consent: true,
        ...(hasRecord(learnerOf(learner_id, account, school)) && health(school)),
        medical_practices: [
          {
            name: 'Mill Lane Surgery',
            phone: '01632 960412',
            email: 'desk@milllane.example',
            address: '4 Mill Lane, Larkfield',
          },
        ],
      },
    }),
  },
  // Asks about the first learner who has a record, as the needs and health parts would otherwise
  // be missing from the reply.
  files: (school) =>
    ['Quorvel.SEN', 'Quorvel.Medical'].map((method) => ({
      method,
      params: { learner_id: school.learners.find(hasRecord)!.id },
      others: forSiblings(school),
    })),
};

/**
 * Gives a learner or refuses, so callers need no check for undefined. A learner who does not exist
 * and one out of reach get the same words.
 */
function learnerOf(id: unknown, account: Account, school: School): Learner {
  const learner = findById(learnersFor(account, school), id);
  if (!learner) throw new Refusal('You do not have the right to this record.');
  return learner;
}

/**
 * Gives the held list itself, which the callers then change.
 */
function strategiesToChange(account: Account, school: School) {
  if (!capabilitiesOf(account, school)['sen.strategy_manager']) throw new Refusal('You may not change strategies.');
  return strategies(school);
}

const daysAgo = (days: number, school: School) => dateText(addDays(school.now(), -days));

/**
 * Spread into a note to give it a document with one attachment. Each document_id is used once
 * across needs and health: 1, 2 and 4 come through here, and 3 is written directly on a note that
 * has no attachment.
 */
const file = (document_id: number, name: string) => ({ document_id, attachments: [{ identifier: 'a', name }] });

/**
 * Dates are counted back from the school's today, so the review stays 60 days old whenever it is
 * read.
 */
function needs(school: School): object {
  return {
    status_code: 'K',
    status_code_description: 'SEN support',
    current_needs: [
      {
        ranking: 1,
        start_date: daysAgo(430, school),
        type_description: 'Reading',
        description: 'Reads slowly; understands well what is read aloud.',
      },
    ],
    exam_access_arrangements: [
      { arrangement: 'Separate room', extra_time: true },
      { arrangement: 'Coloured paper', extra_time: false, comment: 'Cream works best.' },
    ],
    documents: [
      { summary: 'Support plan', type: 'Plan', comments: 'Agreed with the family.', ...file(1, 'Support plan.pdf') },
    ],
    sen_events: [{ description: 'Review', date: daysAgo(60, school), comments: 'Good progress; the plan goes on.' }],
  };
}

/**
 * Covers what differs between learners with and without a record; consent and the medical practice
 * are added for everybody by the answer itself.
 */
function health(school: School): object {
  return {
    dietary_needs: ['No nuts', 'Vegetarian'],
    medical_conditions: [
      {
        description: 'Asthma',
        notes: [
          { summary: 'Carries an inhaler', comments: 'A spare one is in the office.', ...file(2, 'Care plan.pdf') },
        ],
      },
      { description: 'Hay fever', notes: [{ document_id: 3, summary: 'Takes a tablet at home in summer' }] },
    ],
    medical_notes: [
      {
        summary: 'Glasses',
        date: daysAgo(95, school),
        comments: 'Needs them to read the board.',
        ...file(4, 'Eye test.pdf'),
      },
    ],
    medical_events: [{ type: 'First aid', date: daysAgo(24, school), description: 'Grazed a knee at football.' }],
  };
}
