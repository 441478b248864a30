/*
 * Answers the calls that list, mark, archive, log and abort messages and fetch their attachments,
 * and counts the unread ones for the badge. The two lists go through owners, which may open
 * another person's mailbox, while marking, archiving and logging start from ownSelves and so touch
 * the user's own deliveries alone. The state sits in the school's message list: flags are set on
 * the delivery of one recipient, and aborting takes the message itself out of the list.
 */
import { demoAccounts, personOf, type Account } from '../accounts.ts';
import { pageOf, receivedBy, receivedRecord, sentBy, sentRecord, type Received } from '../messages/folders.ts';
import { messages } from '../messages/past-messages.ts';
import { isQueued, messageFiles } from '../messages/post.ts';
import { findById, type Person, type School } from '../school.ts';
import { Refusal, textOf, type Area, type Params } from './answer.ts';

const GONE = 'This message is no longer there.';

/** Reading messages: the two folders, and what one does to a message in them. */
export const mailbox: Area = {
  answers: {
    'Communicator.Inbox': (params, school, { account }) => {
      const all = receivedBy(owners(params, account, school), school);
      // Without `archived` in the call the right side is false, so the inbox shows what is not
      // archived; with it, only what is.
      const shown = all.filter(({ delivery }) => delivery.archived === !!params['archived']);
      return pageOf(shown, params, (received) => receivedRecord(received, school));
    },
    'Communicator.Outbox': (params, school, { account }) =>
      pageOf(sentBy(owners(params, account, school), school), params, (message) => sentRecord(message, school)),
    // Looking into somebody else's mailbox leaves their messages unread.
    'Communicator.MessageMarkRead': ({ message_id }, school, { account }) => {
      const own = receivedBy(ownSelves(account, school), school).find(
        ({ message }) => message.id === textOf(message_id),
      );
      // An id that is not among the user's own received messages changes nothing and is no error.
      if (own) own.delivery.read = true;
      return {};
    },
    'Communicator.MessageMarkAllRead': (_, school, { account }) => {
      for (const { delivery } of receivedBy(ownSelves(account, school), school)) delivery.read = true;
      return {};
    },
    'Communicator.MessageArchive': ({ message_id, archived }, school, { account }) => {
      // One call both archives and brings back: a missing or empty `archived` clears the flag.
      ownReceived(message_id, account, school).delivery.archived = !!archived;
      return {};
    },
    'Communicator.MessageLog': ({ message_recipient_id }, school, { account }) => {
      if (account.rights !== 'all') throw new Refusal('You may not write to the communications log.');
      ownReceived(message_recipient_id, account, school).delivery.logged = true;
      return {};
    },
    'Communicator.MessageAbort': ({ message_id }, school, { account }) => {
      const all = messages(school);
      const message = findById(account.rights === 'all' ? all : sentBy(ownSelves(account, school), school), message_id);
      if (!message) throw new Refusal(GONE);
      if (!isQueued(message, school)) throw new Refusal('This message has gone out already.');
      // The place is looked up in the whole list, because the message may have been found in the
      // shorter list of own sent ones.
      all.splice(all.indexOf(message), 1);
      return {};
    },
    'Communicator.AttachmentFetch': (params, school, { account }) => {
      const message = findById(messages(school), params['message_id']);
      // An unknown message leaves this list empty, so people without all rights get the same
      // refusal as for a message they have no part in.
      const people = message ? [message.sender, ...message.deliveries] : [];
      if (
        account.rights !== 'all' &&
        !people.some(({ person }) => person && ownSelves(account, school).includes(person))
      )
        throw new Refusal(GONE);
      const { filename, mime_type, content } = messageFiles.find(params, school);
      return { attachment: { filename, mime_type, content } };
    },
  },
  // A message that was archived unread does not count.
  badges: (school, account) => ({
    new_messages: receivedBy(ownSelves(account, school), school).filter(
      ({ delivery }) => !delivery.read && !delivery.archived,
    ).length,
  }),
  files: (school) => [
    // The demo has one answer for every page, so that one holds the whole folder.
    ...demoAccounts.flatMap((as) =>
      ['Communicator.Inbox', 'Communicator.Outbox'].map((method) => ({
        method,
        path: `Communicator/Inbox/${as}/${method}.json`,
        params: { per_page: 50 },
        movesBy: 'school day' as const,
        as,
      })),
    ),
    { method: 'Communicator.MessageMarkRead' },
    { method: 'Communicator.MessageLog', params: { message_recipient_id: messages(school)[1].id } },
    {
      method: 'Communicator.MessageAbort',
      params: { message_id: messages(school).find((message) => message.queuedUntil)?.id },
    },
  ],
};

/** A parent who works at the school has one mailbox for both. */
export function ownSelves(account: Account, school: School): Person[] {
  return [personOf(account, school), ...school.parents.filter(({ id }) => id === account.parentId)];
}

/**
 * Finds the delivery through which this user got the message; replies in message-sending.ts rest
 * on this refusal as well.
 */
export function ownReceived(id: unknown, account: Account, school: School): Received {
  const received = receivedBy(ownSelves(account, school), school).find(({ message }) => message.id === textOf(id));
  if (!received) throw new Refusal(GONE);
  return received;
}

/**
 * Ids are tried as employee, then learner, then parent, and the first one found decides.
 */
function owners({ employee_id, learner_id, parent_id }: Params, account: Account, school: School): Person[] {
  const own = ownSelves(account, school);
  const person =
    findById(school.employees, employee_id) ??
    findById(school.learners, learner_id) ??
    findById(school.parents, parent_id);
  // No id, an unknown id and an id of the user's own all give both of the user's selves: a teacher
  // who asks with their own parent id gets the staff messages too.
  if (!person || own.includes(person)) return own;
  if (account.rights !== 'all') throw new Refusal('You may not look into this mailbox.');
  return [person];
}
