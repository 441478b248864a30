/*
 * Answers which contacts belong to a set of learners, and whether an important note goes with
 * them. The learner ids asked for are first cut down to those the account may see; the contacts of
 * the remaining learners are then gathered and passed through a filter built once from the other
 * parameters.
 */
import { demoAccounts } from '../accounts.ts';
import { idsOf, type Area, type Params } from './answer.ts';
import { isRecord } from './join.ts';
import { contactsOf, learnersFor, type Contact } from './learners.ts';

/** Whom the school turns to about a learner. */
export const contacts: Area = {
  answers: {
    'Quorvel.Contacts': (params, school, { account }) => {
      const asked = idsOf(params['learner_ids']);
      const known = new Set(learnersFor(account, school).map(({ id }) => id));
      // Ids beyond the account's reach are dropped silently, without a refusal. When no ids are
      // given, all learners the account may see are taken.
      const learnerIds = asked?.filter((id) => known.has(id)) ?? [...known];
      // Only staff who ask about exactly one learner can get the note: id 11 gives 11 % 5 = 1 and
      // has it, id 12 does not.
      const hasNote = account.types.includes('employee') && asked?.length === 1 && Number(asked[0]) % 5 === 1;
      return {
        contacts: contactsOf(learnerIds, school).filter(meets(params)),
        learner: { important_notes: hasNote ? [NOTE] : [] },
      };
    },
  },
  // Each file holds all whom that account may see; the client picks from it.
  files: demoAccounts.map((as) => ({
    method: 'Quorvel.Contacts',
    path: `Quorvel/Contacts/${as}/Quorvel.Contacts.json`,
    as,
  })),
};

const NOTE = { type_name: 'Collection', comment: 'Goes home with a grandparent on Fridays.' };

function meets({ contact_ids, parent_ids, custom }: Params): (contact: Contact) => boolean {
  const ids = idsOf(contact_ids ?? parent_ids);
  const limits = isRecord(custom) && custom['enabled'] ? custom : {};
  // A missing, unreadable or zero limit becomes Infinity, so it shuts nobody out.
  const lowest = Number(limits['max_priority']) || Infinity;
  const responsibility = limits['parental_responsibility'] ?? 'ignore';
  // Both limits must hold for the same link between contact and learner; two links that meet one
  // each are not enough.
  return ({ id, learners }) =>
    (!ids || ids.includes(id)) &&
    learners.some(
      (link) =>
        link.priority <= lowest &&
        (responsibility === 'ignore' || responsibility === String(link.parental_responsibility)),
    );
}
