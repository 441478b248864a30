import { escapeHtml } from '../../core/utilities/escape-html';
import { PhotoRow } from '../../ui/photos/photo-row';

export type Folder = 'received' | 'sent';

/** Whom a sent message went to, and how that went. */
export interface SentRecipient extends PhotoRow {
  id: string;
  type: string;
  name?: string | null;
  read?: boolean;
  successful?: boolean;
  failures?: string[] | null;
}

/** A message of either folder; its photos are those of the sender, or of the recipients. */
export interface CommunicatorMessage extends PhotoRow {
  id: string;
  /** The channel, as the server names it. */
  type?: string | null;
  /** Once loaded, both have "<br>" for their line feeds. An SMS has its text in the subject. */
  subject?: string | null;
  body?: string | null;
  attachments?: { id: string; filename: string }[] | null;

  /** Of a received message. Once loaded, all times read "YYYY/MM/DD HH:mm:ss". */
  date?: string | null;
  read?: boolean;
  sender?: { id: string; type: string; name?: string | null } | null;
  reply_to?: string | null;
  logged?: boolean;
  copied?: { name: string; is_read: boolean; is_reply: boolean }[] | null;

  /** Of a sent message. */
  created?: string | null;
  queued_until?: string | null;
  status?: string | null;
  failures?: number | boolean | null;
  recipients?: SentRecipient[] | null;
  /** How many of its recipients have read it. */
  views?: number;
}

export interface Pagination {
  current_page?: number;
  total_pages?: number;
  previous_page?: number | null;
  next_page?: number | null;
}

/** Somebody whose mailbox can be shown: parents have a `role`, learners and staff `roles`. */
export interface MailboxUser {
  id: string;
  forename: string;
  surname: string;
  fullName?: string;
  photo?: string | null;
  role?: string;
  roles?: string[];
}

const BREAK = '<br>';

/** A loaded subject where it stands as plain text. */
export function plainSubject(subject: string | null | undefined): string {
  return (subject ?? '').replaceAll(BREAK, ' ');
}

/** A loaded text that is no markup, such as that of an SMS, as markup with its line breaks. */
export function textAsMarkup(text: string | null | undefined): string {
  return (text ?? '').split(BREAK).map(escapeHtml).join(BREAK);
}

/** The parameter that names the owner of a mailbox. */
export function getUserId({ id, role, roles }: MailboxUser): Record<string, string> {
  if (role?.toLowerCase() === 'parent') return { parent_id: id };
  return roles?.[0]?.toLowerCase() === 'learner' ? { learner_id: id } : { employee_id: id };
}

/** Makes a message of the server's ready for the screens, in place. */
export function prepareMessage(message: CommunicatorMessage, folder: Folder): void {
  for (const key of ['subject', 'body'] as const) message[key] &&= message[key].replaceAll('\n', BREAK);
  for (const key of ['date', 'created', 'queued_until'] as const) message[key] &&= message[key].replaceAll('-', '/');
  const recipients = message.recipients ?? [];
  const people = folder === 'sent' ? recipients : message.sender ? [message.sender] : [];
  Object.assign(message, photoIdentity(people));
  if (folder !== 'sent') return;
  for (const recipient of recipients) Object.assign(recipient, photoIdentity([recipient]));
  if (recipients.length) message.photos = [];
  message.views = recipients.filter(({ read }) => read).length;
}

function photoIdentity(people: { id: string; type: string }[]): PhotoRow {
  return { ids: people.map(({ id }) => String(id)), roles: people.map(({ type }) => type ?? '') };
}
