import type { Account } from './accounts.ts';
import { ownRecords } from './records.ts';
import type { School } from './school.ts';

export type PushFields = Record<string, string>;

/** Stands in for the push service: whose each device is, and who listens for it, both by its token. */
export const pushService = ownRecords('push', () => ({
  owners: new Map<string, Account>(),
  listeners: new Map<string, (fields: PushFields) => void>(),
  /** Nobody hears of what is only tried. */
  isResting: false,
}));

export function registerDevice(token: unknown, account: Account, school: School): void {
  if (typeof token === 'string' && token) pushService(school).owners.set(token, account);
}

interface Push {
  type: string;
  title: string;
  body: string;
  specifics?: object;
}

export function fieldsOf({ type, title, body, specifics = {} }: Push, username: string, school: School): PushFields {
  return {
    notification_type: type,
    title,
    body,
    specifics: JSON.stringify(specifics),
    recipient_username: username,
    establishment_id: String(school.id),
    api_hostname: new URL(school.address).hostname,
  };
}

/** Reaches every device of the accounts that it is for. */
export function sendPush(push: Push, isFor: (account: Account) => boolean, school: School): void {
  const { owners, listeners, isResting } = pushService(school);
  if (isResting) return;
  for (const [token, account] of owners) {
    if (isFor(account)) listeners.get(token)?.(fieldsOf(push, account.username, school));
  }
}
