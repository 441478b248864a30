import { PushData } from '../../core/push/push-layer';

/** The signed-in user, or a school that the phone has saved. */
interface Account {
  username?: string;
  schoolId?: string | number | null;
  serverUrl?: string;
}

export interface PushSpecifics {
  message_id?: string;
  callout_id?: string | number;
  sender_name?: string;
  sound?: boolean;
}

export function isMeantFor(data: PushData, { username, schoolId, serverUrl }: Account): boolean {
  const numberOf = (id: unknown) => parseInt(String(id), 10);
  return (
    data.recipient_username === username &&
    numberOf(data.establishment_id) === numberOf(schoolId) &&
    typeof data.api_hostname === 'string' &&
    !!serverUrl?.includes(data.api_hostname)
  );
}

/** Null when they can't be read, which ends the handling of their message. */
export function specificsOf({ specifics }: PushData): PushSpecifics | null {
  try {
    return (typeof specifics === 'string' && specifics ? JSON.parse(specifics) : specifics) || {};
  } catch (failure) {
    console.warn('The specifics of a push message are no JSON.', failure);
    return null;
  }
}

/** Empty unless the message has both a title and a body. */
export function textOf({ title, body }: PushData): string {
  return title && body ? `${title} ${body}` : '';
}

export function textWithSender(data: PushData, { sender_name }: PushSpecifics): string | undefined {
  const text = textOf(data);
  return text && sender_name ? `${text}, sender ${sender_name}` : undefined;
}
