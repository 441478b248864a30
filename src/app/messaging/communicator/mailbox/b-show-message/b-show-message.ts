import { AfterViewInit, Component, DestroyRef, ElementRef, computed, inject, input, viewChild } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { Action } from '../../../../core/flow/action';
import { ColonPipe } from '../../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../../core/session/permission-service';
import { sameId } from '../../../../core/utilities/same-id';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../../../ui/layout/device-service';
import { injectDeletionQuestion } from '../../../../ui/modals/deletion-question';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { CleanHtml } from '../../../../ui/rich-text/clean-html/clean-html';
import { cleanFragment } from '../../../../ui/rich-text/clean-markup';
import { Mailbox } from '../../../services/mailbox';
import { CommunicatorMessage, plainSubject } from '../../../services/message-records';
import { MessageSteps } from '../../../services/message-steps';
import { LPhotos } from '../l-photos/l-photos';
import { formatMessageTime, getFormattedRecipientNames, messageMarkup } from '../message-texts';
import { MessageFiles } from './message-files';

/** The second half of a double tap lands on whatever the first has brought under the finger: another message's button. */
const isSecondTap = ({ detail }: MouseEvent) => detail > 1;

/** The open message, and what can be done with it. Each message gets a view of its own. */
@Component({
  selector: 'b-show-message',
  imports: [Busy, CleanHtml, ColonPipe, I18nPipe, LPhotos, MessageFiles, SvgUse],
  templateUrl: './b-show-message.html',
  styleUrl: './b-show-message.scss',
})
export class BShowMessage implements AfterViewInit {
  private readonly _deviceService = inject(DeviceService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _permissionService = inject(PermissionService);
  private readonly _steps = inject(MessageSteps);
  private readonly _askToDelete = injectDeletionQuestion();
  private readonly _article = viewChild.required<ElementRef<HTMLElement>>('article');
  protected readonly mailbox = inject(Mailbox);

  readonly message = input.required<CommunicatorMessage>();

  /** A late second tap on what stood there before would log or stop the message, and nobody can take that back. */
  protected isNew = true;
  /** Archiving, stopping or recording: one at a time. */
  protected readonly action = new Action();
  protected readonly timeOf = formatMessageTime;
  protected readonly subject = computed(() => plainSubject(this.message().subject));
  protected readonly names = computed(() => getFormattedRecipientNames(this.message().recipients, 4));

  /** Null for a message that the sanitiser can't take. */
  protected readonly body = computed(() => {
    try {
      const markup = messageMarkup(this.message(), this._permissionService.hasCapability('communicator.email.html'));
      cleanFragment(markup);
      return markup;
    } catch {
      return null;
    }
  });

  constructor() {
    const timer = setTimeout(() => (this.isNew = false), 1000);
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  }

  /** Where the page scrolls as a whole, a row far down the list may have opened it. */
  ngAfterViewInit(): void {
    const article = this._article().nativeElement;
    if (article.getBoundingClientRect().top < 0) article.scrollIntoView();
    if (!this.isNarrow) return;
    window.scrollTo(0, 0);
    this.focus();
  }

  /** Whoever has opened the message goes on from its beginning, and not from the list. */
  focus(): void {
    this._article().nativeElement.focus({ preventScroll: true });
  }

  protected get isNarrow(): boolean {
    return this._deviceService.isMobileScreen();
  }

  protected get isReceived(): boolean {
    return this.mailbox.viewedMessagesType === 'received';
  }

  protected get canArchive(): boolean {
    return this.isReceived && this.mailbox.ownMailbox();
  }

  protected get isLogButtonVisible(): boolean {
    const { sender, logged } = this.message();
    if (sender?.type !== 'parent' || !this.mailbox.ownMailbox()) return false;
    return !!logged || this._permissionService.hasCapability('communicator.log.enabled');
  }

  protected get canReply(): boolean {
    return this.canArchive && this._permissionService.hasCapability('communicator.message_reply');
  }

  /** What the school's own systems send has nobody behind it, unless it names an address. */
  protected get hasReplyAddress(): boolean {
    const { sender, reply_to } = this.message();
    return !sameId(sender?.id, '0') || !!reply_to;
  }

  protected archiveMessage(tap: MouseEvent): void {
    if (isSecondTap(tap)) return;
    void this.action.run(() => this.mailbox.messageArchive(this.message().id), { done: () => this._handBack() });
  }

  /** Nobody finds its text and its people again. */
  protected async abortMessage(tap: MouseEvent): Promise<void> {
    const { id } = this.message();
    if (isSecondTap(tap) || !(await this._askToDelete(this.subject()))) return;
    void this.action.run(() => this.mailbox.messageAbort(id), { done: () => this._handBack() });
  }

  /** With the message goes the button that was pressed, and whoever works by keyboard goes on in the mailbox. */
  private _handBack(): void {
    const article = this._article().nativeElement;
    if (article.contains(document.activeElement))
      article.closest<HTMLElement>('.panes')?.focus({ preventScroll: true });
  }

  protected recordMessage(tap: MouseEvent): void {
    if (isSecondTap(tap)) return;
    const message = this.message();
    void this.action.run(() => this.mailbox.sendMessageLog({ message_recipient_id: message.id }), {
      done: () => (message.logged = true),
    });
  }

  protected goToSendPage(): void {
    this._steps.startReply(this.message()).catch(reportFault);
  }

  protected showRecipientsModal(): void {
    const scope = { recipients: this.message().recipients ?? [] };
    this._modalDefaultService.showModalWithTemplates('modal-show-recipients', scope, {
      title: 'COMMUNICATOR.RECIPIENTS',
    });
  }

  protected showCopiedModal(): void {
    const scope = { copied: this.message().copied ?? [] };
    this._modalDefaultService.showModalWithTemplates('modal-show-copied', scope, { title: 'COMMUNICATOR.SENT_TO' });
  }
}
