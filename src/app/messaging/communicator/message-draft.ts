import { DestroyRef, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Draft } from '../../core/flow/draft';
import { Latest } from '../../core/flow/latest';
import { Opened } from '../../core/flow/opened';
import { PermissionService } from '../../core/session/permission-service';
import { ownQuestions } from '../../ui/modals/own-dialogs';
import { EditorHandle } from '../../ui/rich-text/editor-handle';
import { CommunicatorDataService } from '../services/communicator-data-service';
import { MessageVariables } from '../services/message-model';
import { SmsDetails } from '../services/message-sending';
import { MessageTemplate, TemplateTexts } from './templates/templates-service';

/** The pause in typing after which an SMS is counted. */
const SMS_DETAILS_DEBOUNCE = 500;

/** The message in the composer. Its options, templates and variables all write into this one record. */
export class MessageDraft {
  private readonly _communicator = inject(CommunicatorDataService);
  private readonly _counting = new Latest();
  private _pause: ReturnType<typeof setTimeout> | undefined;

  readonly recipientsData = this._communicator.recipientsData;
  readonly messageType = this.recipientsData.messageType;
  readonly isEmail = this.messageType === 'email';
  readonly isCounted = this.messageType === 'sms' || this.messageType === 'push | sms';
  /** The body is markup, written in the editor. */
  readonly isRich = this.isEmail && inject(PermissionService).hasCapability('communicator.email.html');

  subject: string | null = null;
  body = '';
  /** When it is to go out. */
  date: string | null = null;
  /** The part of the reply address before the at sign. */
  replyTo = '';
  editor: EditorHandle | null = null;
  /** The template that the text came from. */
  template: MessageTemplate | null = null;
  /** The texts that the composer opens with: a reply's have its quote. */
  opening: TemplateTexts = {};
  openedTexts = new Opened<TemplateTexts>({});
  readonly templateLoads = new Latest();
  /** The texts, as against those that a template or the quoted message has put there. */
  readonly typed = new Draft(() => [this.subject, this.body]);
  /** Ends the questions about this message with it. */
  readonly signal = ownQuestions();
  /** Those that were offered last. */
  variables: MessageVariables | null = null;
  smsDetails: SmsDetails | null = null;
  /** The text as it stood at the last pause in typing. */
  restedText = '';

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this._pause));
  }

  /** What is written in the large field; an SMS carries it as its subject. */
  get text(): string {
    return this.messageType === 'sms' ? (this.subject ?? '') : this.body;
  }

  set text(text: string) {
    this._write(text);
    this.restedText = text;
  }

  get hasContent(): boolean {
    return !!this.subject || !!this.body;
  }

  get showWarning(): boolean {
    return !!this.smsDetails && Number(this.smsDetails.message_count) > Number(this.smsDetails.max_messages);
  }

  /** What the user types counts at once; only the counting of an SMS waits for a pause. */
  type(text: string): void {
    this._write(text);
    clearTimeout(this._pause);
    if (this.isCounted) this._pause = setTimeout(() => this.getSmsDetails(), SMS_DETAILS_DEBOUNCE);
  }

  /** Asks how many parts the text makes, on the channels that count them. */
  getSmsDetails(): void {
    if (!this.isCounted) return;
    clearTimeout(this._pause);
    this.restedText = this.text;
    this._counting
      .run(
        () => this._communicator.sending.getSmsDetailsFromDb(this.text),
        ({ details }) => (this.smsDetails = details ?? null),
      )
      .catch(reportFault);
  }

  private _write(text: string): void {
    if (this.messageType === 'sms') this.subject = text;
    else this.body = text;
  }
}
