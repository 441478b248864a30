/*
 * Defines what a message is, who can send or get one and whether it arrives. correspondents turns
 * the school's people into possible senders and recipients; deliveryTo copies one of them into a
 * fresh delivery and asks failureOf whether the channel reaches that person. Times are kept as
 * text made by stamp, which isQueued compares with the present.
 */
import type { Role } from '../accounts.ts';
import { Attachments } from '../attachments.ts';
import { dateText, timeText } from '../dates.ts';
import { reachOf } from '../people/reach.ts';
import { ownRecords } from '../records.ts';
import { fullName, type Person, type School } from '../school.ts';

export interface Correspondent {
  id: string;
  type: Role | 'adhoc';
  name: string;
  /**
   * Missing for the school itself; deliveryTo then records no failure.
   */
  person?: Person;
}

/** One recipient's copy of a message. */
export interface Delivery extends Correspondent {
  read: boolean;
  replied: boolean;
  archived: boolean;
  logged: boolean;
  /** Why it did not arrive. */
  failure: string | null;
}

export interface Message {
  id: string;
  type: string;
  subject: string;
  body: string;
  sender: Correspondent;
  created: string;
  queuedUntil: string | null;
  replyTo: string | null;
  usesVariables: boolean;
  deliveries: Delivery[];
}

/** The sender of what the school's own systems write. */
export const SCHOOL_ID = '0';

export const messageFiles = new Attachments('message_id');

/** Everybody who can send or receive. */
export const correspondents = ownRecords('correspondents', ({ employees, learners, parents }) => {
  const entries = (people: Person[], type: Role) =>
    people.map((person): [Person, Correspondent] => {
      const name = type === 'learner' ? fullName(person) : `${person.title} ${fullName(person)}`;
      return [person, { id: person.id, type, name, person }];
    });
  return new Map([...entries(employees, 'employee'), ...entries(learners, 'learner'), ...entries(parents, 'parent')]);
});

/**
 * Seconds are always 00. isQueued and isShownTo compare stamps as text, which works only while the
 * largest unit comes first and each part keeps its width.
 */
export function stamp(date: Date): string {
  return `${dateText(date)} ${timeText(date)}:00`;
}

/**
 * In the very minute of queuedUntil the message no longer counts as queued.
 */
export function isQueued({ queuedUntil }: Message, school: School): boolean {
  return !!queuedUntil && queuedUntil > stamp(school.now());
}

export function deliveryTo(recipient: Correspondent, channel: string): Delivery {
  const failure = recipient.person ? failureOf(recipient.person, channel) : null;
  return { ...recipient, read: false, replied: false, archived: false, logged: false, failure };
}

/**
 * A channel may name push and sms together. Then the app or a mobile number is enough, and if both
 * are lacking the reason given is the missing number.
 */
function failureOf(person: Person, channel: string): string | null {
  const { email, mobile, appActive } = reachOf(person);
  if (channel === 'email') return email ? null : 'The school has no e-mail address for this person.';
  if ((channel.includes('push') && appActive) || (channel.includes('sms') && mobile)) return null;
  return channel === 'push' ? 'This person does not use the app.' : 'The school has no mobile number for this person.';
}
