import type { Params } from '../answers/answer.ts';
import type { Person, School } from '../school.ts';
import { messages } from './past-messages.ts';
import { isQueued, messageFiles, type Delivery, type Message } from './post.ts';
import { fillVariables } from './variables.ts';

export interface Received {
  message: Message;
  delivery: Delivery;
}

const arrivalOf = (message: Message) => message.queuedUntil ?? message.created;

/** What has arrived for a person, who may be known as two; the latest first. */
export function receivedBy(people: Person[], school: School): Received[] {
  return messages(school)
    .filter((message) => !isQueued(message, school))
    .flatMap((message) => {
      const delivery = message.deliveries.find(({ person, failure }) => person && people.includes(person) && !failure);
      return delivery ? [{ message, delivery }] : [];
    })
    .reverse()
    .sort((one, other) => arrivalOf(other.message).localeCompare(arrivalOf(one.message)));
}

export function sentBy(people: Person[], school: School): Message[] {
  return messages(school)
    .filter(({ sender }) => sender.person && people.includes(sender.person))
    .reverse();
}

/** The page that a call asks for; beyond the last one it is empty. */
export function pageOf<T>(list: T[], params: Params, record: (entry: T) => object): object {
  const page = Number(params['page']) || 1;
  const size = Number(params['per_page']) || 10;
  const total = Math.ceil(list.length / size);
  return {
    messages: list.slice((page - 1) * size, page * size).map(record),
    pagination: {
      current_page: page,
      total_pages: total,
      previous_page: page > 1 ? page - 1 : null,
      next_page: page < total ? page + 1 : null,
    },
  };
}

export function receivedRecord({ message, delivery }: Received, school: School): object {
  const fill = (text: string) => (message.usesVariables ? fillVariables(text, delivery, school) : text);
  const { id, type, name } = message.sender;
  // Only colleagues learn of each other.
  const others = message.deliveries.filter((other) => other !== delivery && other.type === 'employee');
  return {
    ...commonRecord(message, school),
    subject: fill(message.subject),
    body: fill(message.body),
    date: arrivalOf(message),
    read: delivery.read,
    logged: delivery.logged,
    sender: { id, type, name },
    reply_to: message.replyTo,
    copied: (delivery.type === 'employee' ? others : []).map((other) => ({
      name: other.name,
      is_read: other.read,
      is_reply: other.replied,
    })),
  };
}

export function sentRecord(message: Message, school: School): object {
  return {
    ...commonRecord(message, school),
    created: message.created,
    queued_until: message.queuedUntil,
    status: isQueued(message, school) ? 'queued' : 'sent',
    failures: message.deliveries.filter(({ failure }) => failure).length,
    recipients: message.deliveries.map(({ id, type, name, read, failure }) => ({
      id,
      type,
      name,
      read,
      successful: !failure,
      failures: failure ? [failure] : [],
    })),
  };
}

/** The demo can fetch no file, so there the message brings its content along. */
function commonRecord({ id, type, subject, body }: Message, school: School): object {
  const attachments = messageFiles.of(id, school).map((file) => ({
    id: file.id,
    filename: file.filename,
    ...(!school.address && { mime_type: file.mime_type, content: file.content }),
  }));
  return { id, type, subject, body, attachments };
}
