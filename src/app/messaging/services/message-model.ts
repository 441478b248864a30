import { RecipientsData } from './recipients-data';

/** By heading: each variable's key, which stands in the text, and its label. */
export type MessageVariables = Record<string, Record<string, string>>;

/** What the composer knows of a new message. */
export interface MessageForm {
  subject: string | null;
  body: string;
  type: string | null;
  has_attachments: boolean;
  sender_type: string | undefined;
  sender_id: string | undefined;
  /** The learners that it is about. */
  regarding: string[];
  send_on?: string | null;
  /** The part of the address before the at sign. */
  reply_to?: string | null;
  using_variables?: boolean;
}

function isUsedVariables(text: string | null, variables: MessageVariables | null): boolean {
  const keys = Object.values(variables ?? {}).flatMap((group) => Object.keys(group ?? {}));
  return !!text && keys.some((key) => text.includes(key));
}

/** A new message as the server takes it. */
export function generateMessageModel(form: MessageForm, data: RecipientsData, variables: MessageVariables | null) {
  const { send_on, reply_to, ...always } = form;
  return {
    ...always,
    recipients: data.getRecipientsIds(),
    ...(data.appliedCriteria && { parent_criteria: data.appliedCriteria }),
    ...(send_on && { send_on }),
    ...(reply_to && { reply_to }),
    ...([form.body, form.subject].some((text) => isUsedVariables(text, variables)) && { using_variables: true }),
    ...(data.recordMessage && { communications_log: true }),
  };
}
