/*
 * Turns parents and the picked learners into rows of text for a table, with a dash for whatever is
 * empty.
 */
import { joinName } from '../../../core/utilities/join-name';
import { LearnerRecord } from '../../../people/services/learner-records';
import { MessageRecipient, recipientName } from '../../services/recipient-records';

/**
 * The cells of a row have no keys, so these seven must stay in the order in which
 * undeliverableRows fills them.
 */
export const UNDELIVERABLE_HEADINGS = [
  'STUDENT_ACCOUNT_DETAILS.NAME',
  'ADDRESS.ADDRESS',
  'CONTACT_DETAILS.EMAIL',
  'CONTACT_DETAILS.PHONE',
  'CONTACT_DETAILS.MOBILE_PHONE',
  'ROLE.LEARNERS',
  'GROUP.FORM_GROUPS',
];

/** For each parent the other ways to reach them, and those of the learners who are theirs. */
export function undeliverableRows(parents: MessageRecipient[], learners: LearnerRecord[]): string[][] {
  const byId = new Map(learners.map((learner) => [String(learner.id), learner]));
  return parents.map((parent) => {
    // A linked learner who was not picked gives an empty array, which flatMap removes: links 1, 2
    // and 3 with 1 and 2 picked leave two children.
    const children = (parent.learners ?? []).flatMap(({ id }) => byId.get(String(id)) ?? []);
    return [
      recipientName(parent),
      parent.address?.replace(/\r\n|[\r\n]/g, ' '),
      parent.email,
      parent.phone,
      parent.mobile_phone,
      children.map(joinName).join(','),
      children.flatMap(({ form_group }) => form_group || []).join(','),
    ].map((cell) => cell || '-');
  });
}
