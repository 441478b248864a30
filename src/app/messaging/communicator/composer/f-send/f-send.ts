/*
 * Runs the composer from the first filling of the draft to the return to the mailbox. Text,
 * options and recipients sit in one MessageDraft, which the options dialog shares; files sit in an
 * Upload. Sending goes from openConfirmModal through the dialog's callback to sending.make, which
 * gets a snapshot from _entered, then to _sendMessage and _finish. _settle sets the state that
 * counts as untouched, and _written holds the page once the draft differs from it. Whether this is
 * a reply is fixed at creation by `answered`.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { reportFault } from '../../../../core/faults/faults';
import { Action } from '../../../../core/flow/action';
import { Creation } from '../../../../core/flow/creation';
import { Draft } from '../../../../core/flow/draft';
import { ColonPipe } from '../../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { isMoving } from '../../../../core/routing/last-move-wins';
import { Once } from '../../../../core/request/once';
import { BlockedTransitionService, holdWhile } from '../../../../core/session/blocked-transition-service';
import { PermissionService } from '../../../../core/session/permission-service';
import { keyOf } from '../../../../core/session/person-ref';
import { RoleFlagsService } from '../../../../core/session/role-flags-service';
import { UserService } from '../../../../core/session/user-service';
import { isEqual } from '../../../../core/utilities/is-equal';
import { mapToIds } from '../../../../people/services/learner-records';
import { BAttachments } from '../../../../ui/files/b-attachments/b-attachments';
import { PickedDocuments } from '../../../../ui/files/held-document';
import { Upload } from '../../../../ui/files/upload';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../../ui/forms/busy';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { DeviceService } from '../../../../ui/layout/device-service';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { ModalFinder } from '../../../../ui/modals/modal-finder';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { EditorHandle } from '../../../../ui/rich-text/editor-handle';
import { FRichText } from '../../../../ui/rich-text/f-rich-text/f-rich-text';
import { joinLines } from '../../../../ui/rich-text/join-lines';
import { SentText } from '../../../services/message-sending';
import { CommunicatorDataService } from '../../../services/communicator-data-service';
import { CommunicatorMessage, plainSubject } from '../../../services/message-records';
import { personOf, recipientName } from '../../../services/recipient-records';
import { channelName } from '../../channel-name';
import { MessageDraft } from '../../message-draft';
import { TemplateButtons } from '../../templates/template-buttons';
import { MessageOptions } from '../message-options/message-options';
import { RecipientNames } from '../../../shared/recipient-names';
import { quotedReply } from '../quoted-reply';
import { roomForFiles, sizeRefusal } from '../size-limits';

/**
 * A snapshot of the message as it is sent. _mayBeOut compares two of these, so a value whose
 * change should make it another message has to be part of it.
 */
interface Entered extends SentText {
  body: string;
  date: string | null;
  replyTo: string;
  isLogged: boolean;
  /** Their names and sizes. */
  files: string[];
}

/** Mail programs would set the editor's paragraphs apart. */
const inEditorFrame = (body: string) => `<div class="editor"><style>.editor p { margin: 0 }</style>${body}</div>`;

/** Some senders have replies sent elsewhere, such as to an office. */
function replyNames({ sender, reply_to }: CommunicatorMessage): string[] {
  // A name with a reply address gives "name (address)", either one alone gives itself, and neither
  // gives an empty list, as the filter drops the empty string.
  const name = sender?.name;
  return [name && reply_to ? `${name} (${reply_to})` : name || reply_to || ''].filter(Boolean);
}

/** The composer: a new message to the chosen recipients, or the reply to the message that was open. */
@Component({
  selector: 'f-send',
  imports: [
    BAttachments,
    BInputContainer,
    Busy,
    ColonPipe,
    FRichText,
    I18nPipe,
    MessageOptions,
    RecipientNames,
    TemplateButtons,
    WithFloatLabel,
  ],
  templateUrl: './f-send.html',
  styleUrl: './f-send.scss',
})
export class FSend {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _communicator = inject(CommunicatorDataService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _stateService = inject(StateService);
  /**
   * Read once, at creation. The `!` relies on somebody being signed in, which the parent state
   * demands with requiresAuth.
   */
  private readonly _user = inject(UserService).user!;
  /**
   * Still set after the dialog has closed, so whether a question is open is told by isClosed and
   * not by null.
   */
  private _question: ModalHandle | null = null;
  protected readonly device = inject(DeviceService);
  protected readonly roles = inject(RoleFlagsService);
  protected readonly canAttach = inject(PermissionService).hasCapability('communicator.email.attachments');

  protected readonly channelName = channelName;
  protected readonly draft = new MessageDraft();
  protected readonly upload = new Upload();
  /**
   * What would be lost on leaving: four values of the draft and the number of files. It is a
   * function so that the draft can be read as it stands at each comparison.
   */
  private readonly _written = new Draft(() => {
    const { subject, body, date, replyTo } = this.draft;
    return [subject, body, date, replyTo, this.upload.documents.length];
  });
  protected readonly sending = new Creation({
    // A truthy `unseen` has findSent asked in any case; otherwise it is asked only if this message
    // can have gone out. The empty list means that nothing was found.
    read: async (sent: Entered, unseen) =>
      unseen || this._mayBeOut(sent) ? this._communicator.sending.findSent(sent, unseen) : [],
  });
  protected readonly leaving = new Action('load');
  /**
   * Has to stand between draft and names, since field initialisers run in order and names reads
   * it.
   */
  protected readonly answered = this.draft.recipientsData.answered;
  /** Everybody who gets the message: those who were chosen, then the typed addresses. */
  protected readonly names = this.answered
    ? replyNames(this.answered)
    : [...this.draft.recipientsData.getChosenPeople().map(recipientName), ...this.draft.recipientsData.adhoc];

  constructor() {
    void inject(ModalFinder).prepareDialogs('modal-send-message');
    if (this.answered) this._startReply(this.answered);
    // Comes after the reply is filled in, so that its subject and quote do not count as something
    // the user wrote.
    this._settle();
    holdWhile(() => this._written.isChanged);
    this._destroyRef.onDestroy(() => {
      // Back and Forward while the mailbox loads open the composer anew, for the same people.
      if (this._globals.transition?.to().name !== 'communicator.send') this._communicator.steps.leaveComposer();
    });
  }

  protected get isBlocked(): boolean {
    const { messageType, text, restedText, templateLoads } = this.draft;
    // A template that is still to come would replace the text behind the last question.
    if (templateLoads.isRunning) return true;
    // An SMS needs both text and restedText, a push message only text. An e-mail is not held back,
    // even when it is empty.
    return messageType === 'sms' ? !text || !restedText : messageType === 'push' && !text;
  }

  /** The editor has the quote in markup of its own, to which a word that is taken back leads. */
  protected takeEditor(editor: EditorHandle | null): void {
    this.draft.editor = editor;
    // The handle is stored before this check, so null replaces an earlier one too. Past it come
    // only replies that nobody has changed yet; anything already written is kept.
    if (!editor || !this.answered || this._written.isChanged) return;
    this.draft.body = editor.html;
    // Without settling again, the editor's own markup would differ from the quote, and an
    // untouched reply would be held as changed.
    this._settle();
  }

  protected onPicked({ documents }: PickedDocuments): void {
    // Worked out at each pick, because the room depends on the body as it is now. The text can
    // still grow afterwards, so openConfirmModal checks the sizes again.
    this.upload.onPicked({ documents, maxFileSize: roomForFiles(this.draft.body, this._user.miscellaneous.upload) });
  }

  protected showOptionsModal(): void {
    const title = 'COMMUNICATOR.SELECT_OPTIONS';
    this._modalDefaultService.showModalWithTemplates('modal-message-option', { draft: this.draft }, { title });
  }

  protected goBack(): void {
    this._blockedTransitionService.leave(() => this.leaving.run(() => this._communicator.steps.goToPreviousStep()));
  }

  protected openConfirmModal(): void {
    // Only an open question stops here: with null the chain gives undefined, which is not false,
    // and a first question is asked.
    if (this._question?.isClosed === false) return;
    // BEditableEmailInput removes the school's own domain, so an '@' that is left means another
    // domain or a half-typed one. It is reported ahead of any size.
    const text = this.draft.replyTo.includes('@')
      ? 'COMMUNICATOR.REPLY_ELSEWHERE'
      : sizeRefusal(this.draft.body, this.upload.documents, this._user.miscellaneous.upload);
    if (text) return void this._notificationService.showErrorNotification({ text, forceHandleNetworkError: true });
    const recipientsNumber = this.draft.recipientsData.getAvailableRecipientsNumber();
    // Refers to `question`, which is declared below; that works because it runs on a press, when
    // the constant is set. The question is closed before sending, so a second press finds it
    // closed and sends nothing.
    const send = () => {
      if (question.isClosed) return;
      question.close();
      // _entered is a getter, so the snapshot is taken at this press and not when the question was
      // opened.
      void this.sending.make(this._entered, (once) => this._sendMessage(once), { done: () => this._finish() });
    };
    const question: ModalHandle = (this._question = this._modalDefaultService.showModalWithTemplates(
      'modal-send-message',
      { recipientsNumber, names: this.names, send, cancel: () => question.cancel() },
      { title: 'COMMUNICATOR.SEND_MESSAGES' },
    ));
  }

  /**
   * Makes the present draft the starting point: `opening` keeps its subject and body, and both
   * trackers count changes from here. It runs at creation and again when the editor has rewritten
   * an untouched quote.
   */
  private _settle(): void {
    const { subject, body } = this.draft;
    this.draft.opening = { subject, body };
    this._written.settle();
    this.draft.typed.settle();
  }

  /**
   * Runs in the constructor, before _settle. An empty title or name is skipped with its space:
   * "Ms" and "Ada Cole" give "Ms Ada Cole", no title gives "Ada Cole".
   */
  private _startReply(message: CommunicatorMessage): void {
    const { title, fullName } = this._user.data;
    const NAME = [title, fullName].filter(Boolean).join(' ');
    this.draft.subject = `${this._languageService.translate('COMMUNICATOR.RE')}: ${plainSubject(message.subject)}`;
    // The quote is markup, whose tags would show in a plain text, so such a reply gets only its
    // subject.
    if (this.draft.isRich)
      this.draft.body = quotedReply(message, this._languageService.translate('COMMUNICATOR.TO_PERSON', { NAME }));
  }

  /** As it is sent. */
  private get _body(): string {
    // Plain text goes out unchanged, a rich reply with its lines joined, and a rich new message
    // also inside the frame that takes the margins off its paragraphs.
    const { body, isRich } = this.draft;
    if (!isRich) return body;
    return this.answered ? joinLines(body) : inEditorFrame(joinLines(body));
  }

  private get _entered(): Entered {
    const { subject, date, replyTo, template, recipientsData } = this.draft;
    // The body stands in as `text` when there is no subject. A file becomes its name and size,
    // such as "plan.pdf 2048", so one of the same name but another size counts as a change. A
    // reply has no `people`.
    return {
      text: subject || this._body,
      body: this._body,
      date,
      replyTo,
      isLogged: recipientsData.recordMessage,
      files: this.upload.documents.map(({ name, size }) => `${name} ${size}`),
      isTemplate: !!template,
      people: this.answered ? undefined : recipientsData.getChosenPeople().map((one) => keyOf(personOf(one))),
    };
  }

  /** With files, a message goes to nobody until it is released; an unchanged one is then released again. */
  private _mayBeOut(sent: Entered): boolean {
    const { mayBeReleased, isResumable } = this.upload;
    // Without files this is true at once. With files, a failed release followed by a new subject
    // gives true, as the snapshots differ; the same message with a resumable upload gives false,
    // and no search is made before it is released again.
    return !sent.files.length || (mayBeReleased && !(isResumable && isEqual(sent, this._entered)));
  }

  private async _sendMessage(once: Once): Promise<void> {
    const { sending } = this._communicator;
    const { subject, messageType, date, replyTo, recipientsData, template, variables } = this.draft;
    const body = this._body;
    // A reply carries the id of the message it answers, subject, body and the log flag. Type,
    // date, reply address and recipients belong to the form of a new message below.
    if (this.answered) {
      const { recordMessage: communications_log } = recipientsData;
      return sending.messageReply(
        { in_reply_to: this.answered.id, subject, body, communications_log },
        this.upload,
        once,
      );
    }
    // The last entry adds using_variables only for a template whose variables are not known.
    // Otherwise a falsy value is spread, which adds no key, so the field is either true or absent.
    const form = {
      subject,
      body,
      type: messageType,
      has_attachments: this.upload.documents.length > 0,
      sender_type: this._user.data.types[0],
      sender_id: this._user.id,
      regarding: mapToIds(recipientsData.regarding),
      send_on: date,
      reply_to: replyTo.trim(),
      // Which words of a template the school fills in may not be known; it does.
      ...(template && !variables && { using_variables: true }),
    };
    return sending.sendMessage(form, recipientsData, variables, this.upload, once);
  }

  /** Whoever has left meanwhile, or is leaving, is only told. */
  private async _finish(): Promise<void> {
    void this._notificationService.showSuccessNotification({ text: 'COMMUNICATOR.MESSAGE_SENT' });
    // Comes before the move to the mailbox, or holdWhile would still see a changed text and hold
    // the page for a message that is already out.
    this._written.settle();
    this.draft.recipientsData.isSent = true;
    // Everything above also holds for a composer that is gone. Going on from here would pull the
    // user back from the page they chose.
    if (this._destroyRef.destroyed || isMoving(this._globals)) return;
    await this._stateService.go('communicator.mailbox').catch(reportFault);
  }
}
