/*
 * Sends new messages and replies and answers the calls around them: attachments, the length of a
 * text message, variables and user groups. recipientsOf turns the ids of a call into
 * correspondents, and sendMessage stores the message, with one delivery per recipient, in the list
 * that the mailbox reads too. Attachments need the id that sendMessage returned, since
 * forOwnMessage looks for the message among those the user has sent; so the message is created
 * first and its files follow.
 */
import { personOf, type Account } from '../accounts.ts';
import { receivedBy, sentBy } from '../messages/folders.ts';
import { messages } from '../messages/past-messages.ts';
import { SCHOOL_ID, correspondents, deliveryTo, messageFiles, stamp } from '../messages/post.ts';
import type { Correspondent } from '../messages/post.ts';
import { variablesFor } from '../messages/variables.ts';
import { reachRecord } from '../people/reach.ts';
import { sendPush } from '../push.ts';
import { ownRecords } from '../records.ts';
import { findById, fullName, type Person, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';
import { isRecord } from './join.ts';
import { ownReceived, ownSelves } from './mailbox.ts';

/**
 * A text of 161 letters counts as two parts, an empty one as none.
 */
const SMS_LETTERS = 160;
const MOST_SMS_PARTS = 3;

/** An aborted message leaves the list, and its id is not given out again. */
const numbering = ownRecords('message ids', () => ({ last: 1000 }));

/** Writing messages. What one account sends, the others find in their mailbox. */
export const messageSending: Area = {
  answers: {
    'Communicator.MessageCreate': (params, school, { account }) => ({
      message_id: sendMessage(params, recipientsOf(params['recipients'], school), account, school),
    }),
    'Communicator.MessageReply': (params, school, { account }) => {
      // Refuses unless the user has received the message, so nobody can reply to one that never
      // reached them.
      const { message, delivery } = ownReceived(params['in_reply_to'], account, school);
      if (message.sender.id === SCHOOL_ID) throw new Refusal('Nobody reads replies to this message.');
      delivery.replied = true;
      return { message_id: sendMessage(params, [message.sender], account, school) };
    },
    'Communicator.AttachmentCreate': forOwnMessage(messageFiles.create),
    'Communicator.AttachmentChunkAdd': forOwnMessage(messageFiles.addChunk),
    'Communicator.AttachmentsFinished': forOwnMessage(() => ({})),
    'Communicator.SMSDetails': ({ message }) => ({
      details: { message_count: Math.ceil(textOf(message).length / SMS_LETTERS), max_messages: MOST_SMS_PARTS },
    }),
    'Communicator.MessageVariables': ({ recipients }, school) => ({
      variables: variablesFor(recipientsOf(recipients, school).some(({ type }) => type === 'parent')),
    }),
    'Communicator.AdminUserGroups': ({ group_id }, school, { account }) => {
      const groups = account.rights === 'all' ? userGroups(school) : [];
      // The last group comes without its members, as large ones do; the demo has only this one answer.
      const listed = groups.map((group, index) =>
        school.address && index === groups.length - 1 ? { ...group, recipients: undefined } : group,
      );
      // One group is looked up in `groups`, not in `listed`, so the last group comes with its
      // members when it is asked for by id.
      return group_id ? { group: findById(groups, group_id) } : { groups: listed };
    },
  },
  files: (school) => [
    { method: 'Communicator.AdminUserGroups' },
    { method: 'Communicator.MessageVariables', params: { recipients: { parents: [school.parents[0].id] } } },
    { method: 'Communicator.MessageCreate', params: { recipients: { adhoc: ['office@larkfield.example'] } } },
    {
      method: 'Communicator.MessageReply',
      params: { in_reply_to: receivedBy([school.employees[0]], school)[0].message.id },
    },
  ],
};

/** Delivers `subject` and `body`, and gives the id under which files can follow. */
export function sendMessage(params: Params, recipients: Correspondent[], account: Account, school: School): string {
  // Stands before the number is taken, so a message refused here uses up no id.
  if (!recipients.length) throw new Refusal('This message has no recipients.');
  // The first message sent gets '1001', as the count goes up before it is read.
  const id = String(++numbering(school).last);
  const type = textOf(params['type']) || 'email';
  // A message with send_on is stored at once and carries its time in queuedUntil; `:00` adds the
  // seconds that the call leaves out.
  messages(school).push({
    id,
    type,
    subject: textOf(params['subject']),
    body: textOf(params['body']),
    sender: correspondents(school).get(personOf(account, school))!,
    created: stamp(school.now()),
    queuedUntil: params['send_on'] ? `${textOf(params['send_on'])}:00` : null,
    replyTo: params['reply_to'] ? `${textOf(params['reply_to'])}@larkfield.example` : null,
    usesVariables: !!params['using_variables'],
    deliveries: recipients.map((recipient) => deliveryTo(recipient, type)),
  });
  const specifics = { message_id: id, sender_name: fullName(personOf(account, school)) };
  const push = { type: 'communicator.new.message', title: 'New message:', body: textOf(params['subject']), specifics };
  // Going through ownSelves lets a message to a parent reach the same person's staff account too.
  // Typed addresses have no person and match no account.
  const isFor = (other: Account) =>
    recipients.some(({ person }) => person && ownSelves(other, school).includes(person));
  // A message that waits for its time sends no push from here.
  if (!params['send_on']) sendPush(push, isFor, school);
  return id;
}

function forOwnMessage(answer: (params: Params, school: School) => object): Answer {
  return (params, school, { account }) => {
    if (!findById(sentBy(ownSelves(account, school), school), params['message_id']))
      throw new Refusal('This message is not yours.');
    return answer(params, school);
  };
}

/** Everybody in a call's lists of ids, each once, then the addresses that were typed. */
function recipientsOf(recipients: unknown, school: School): Correspondent[] {
  const { adhoc, admin_user_group: group, ...lists } = isRecord(recipients) ? recipients : ({} as Params);
  // A user group brings lists of the same form as the call's own, so both go through one loop.
  const people = Object.entries({ ...lists, ...(group as object) }).flatMap(([name, ids]) => {
    // The beginning of a list's name decides where its ids are looked up; a name that starts with
    // neither word is taken as employees.
    const listed = name.startsWith('learner')
      ? school.learners
      : name.startsWith('parent')
        ? school.parents
        : school.employees;
    // An id that is not found gives an empty list and so drops out without an error.
    return (idsOf(ids) ?? []).flatMap((id) => findById<Person>(listed, id) ?? []);
  });
  // The Set compares the person objects, so somebody whose id comes up twice gets one delivery.
  return [
    ...[...new Set(people)].map((person) => correspondents(school).get(person)!),
    ...(idsOf(adhoc) ?? []).map((name): Correspondent => ({ id: SCHOOL_ID, type: 'adhoc', name })),
  ];
}

/**
 * Built anew from the school on each call; the slices give at most four employees, six learners
 * and eight parents.
 */
function userGroups({ employees, learners, parents }: School) {
  const group = (id: string, name: string, type: string, members: Person[]) => ({
    id,
    name,
    type,
    recipients: members.map((member) => {
      const { id, title, forename, surname } = member;
      return { id, title, forename, surname, ...reachRecord(member) };
    }),
  });
  return [
    group('1', 'First aiders', 'employee', employees.slice(1, 5)),
    group('2', 'School council', 'learner', learners.slice(5, 11)),
    group('3', 'Friends of the school', 'parent', parents.slice(4, 12)),
  ];
}
