import { Injectable, inject } from '@angular/core';
import { Once, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { PersonKind, keyOf } from '../../core/session/person-ref';
import { Upload } from '../../ui/files/upload';
import { MessageForm, MessageVariables, generateMessageModel } from './message-model';
import { Mailbox } from './mailbox';
import { CommunicatorMessage, SentRecipient } from './message-records';
import { RecipientsData } from './recipients-data';

export interface SmsDetails {
  message_count: number;
  max_messages: number;
}

type MessageId = string | number;

interface Reply {
  in_reply_to: string;
  subject: string | null;
  body: string;
  communications_log: boolean;
}

export interface SentText {
  /** The subject; an SMS has only its text. */
  text: string | null;
  isTemplate?: boolean;
  /** By their keys, where they are known. */
  people?: string[];
}

/** The school may leave somebody out, so half of them are enough. */
function isFor(people: string[], recipients: SentRecipient[]): boolean {
  const named = new Set(recipients.map(({ type, id }) => keyOf({ kind: type as PersonKind, id })));
  return people.filter((key) => named.has(key)).length * 2 >= people.length;
}

/** The calls that write: a message or a reply with its files, and what the composer asks on the way. */
@Injectable({ providedIn: 'root' })
export class MessageSending {
  private readonly _mailbox = inject(Mailbox);
  private readonly _requestService = inject(RequestService);

  sendMessage(
    form: MessageForm,
    data: RecipientsData,
    variables: MessageVariables | null,
    upload: Upload,
    once: Once,
  ): Promise<void> {
    return this._send('messageCreate', generateMessageModel(form, data, variables), upload, once);
  }

  messageReply(reply: Reply, upload: Upload, once: Once): Promise<void> {
    return this._send('messageReply', { ...reply, has_attachments: upload.documents.length > 0 }, upload, once);
  }

  /** The user's latest messages that read like this one. Where the school fills in a template's words, any can be it. */
  async findSent({ text, isTemplate, people }: SentText, unseen?: typeof UNSEEN): Promise<CommunicatorMessage[]> {
    const messages = await this._mailbox.readSent(unseen);
    return messages.filter(
      ({ subject, body, recipients }) =>
        (isTemplate || [subject, body].includes(text)) && (!people || !recipients?.length || isFor(people, recipients)),
    );
  }

  /** Sends the files that the message lacks, the last picked first, and then says that they are complete. */
  sendAttachments(message_id: MessageId, upload: Upload): Promise<void> {
    return upload.send({
      target: { message_id },
      create: (params, once) => this._requestService.getData('messages', 'attachmentCreate', { ...params }, once),
      addChunk: (params) => this._requestService.getData('messages', 'attachmentChunkAdd', { ...params }),
      finish: (target) => this._requestService.getData('messages', 'attachmentsFinished', target),
    });
  }

  getSmsDetailsFromDb(message: string): Promise<{ details?: SmsDetails }> {
    return this._requestService.getData('messages', 'smsDetails', { message });
  }

  /** The variables that the server can fill in for the chosen recipients. */
  async messageVariables(data: RecipientsData, unseen?: typeof UNSEEN): Promise<MessageVariables> {
    const params = { recipients: data.getRecipientsIds() };
    type Reply = { variables?: MessageVariables };
    return (await this._requestService.getData<Reply>('messages', 'variables', params, unseen)).variables ?? {};
  }

  /** After a broken upload an unchanged message is not made again: it gets the files that it lacks. */
  private async _send(
    method: 'messageCreate' | 'messageReply',
    params: { has_attachments: boolean; [field: string]: unknown },
    upload: Upload,
    once: Once,
  ): Promise<void> {
    const create = () => this._requestService.getData<{ message_id: MessageId }>('messages', method, params, once);
    if (!params.has_attachments) return void (await create());
    const { message_id } = await upload.recordFor(params, create);
    await this.sendAttachments(message_id, upload);
  }
}
