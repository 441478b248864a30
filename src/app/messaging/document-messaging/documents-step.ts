import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { Creation } from '../../core/flow/creation';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LanguageService } from '../../core/i18n/language-service';
import type { EmployeeUser } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';
import { MenuService } from '../../screens/services/menu-service';
import { Busy } from '../../ui/forms/busy';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { NotificationService } from '../../ui/notifications/notification-service';
import { MessageSending, SentText } from '../services/message-sending';
import { DocumentMessage, MessageText, Preview } from './document-message';
import { FSelectType } from './f-select-type/f-select-type';
import { LLearnersDocument } from './l-learners-document/l-learners-document';

/** Second: which document of each learner is meant, and what is written about it. */
@Component({
  selector: 'documents-step',
  imports: [Busy, FSelectType, I18nPipe, LLearnersDocument],
  template: `
    @if (message(); as message) {
      <f-select-type class="fields" [types]="settings.types" [message]="message" />
      <l-learners-document [learners]="message.learners" [attr.aria-busy]="message.isSearching || null" />
      <div class="action-bar">
        <button type="button" class="button" [disabled]="previewing.isRunning" (click)="openEditModal()">
          {{ 'COMMUNICATOR.EDIT_MESSAGE' | i18n }}
        </button>
        <button
          type="button"
          class="button _main"
          [disabled]="!canSend || message.isForNobody"
          [busy]="previewing"
          (click)="openPreviewModal(message)"
        >
          {{ 'ACTION_WORD.SEND' | i18n }}
        </button>
      </div>
    }
  `,
  styleUrls: ['../../people/shared/halves.scss', './steps.scss'],
})
export class DocumentsStep implements OnInit {
  private readonly _languageService = inject(LanguageService);
  private readonly _menuService = inject(MenuService);
  private readonly _messageSending = inject(MessageSending);
  private readonly _modals = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _page = inject(DestroyRef);
  private readonly _own = ownDialogs();

  /** Null after a failed load, on the way home. */
  readonly message = input<DocumentMessage | null>();

  /** An edited text stays in the account data for the next message. */
  protected readonly settings: NonNullable<EmployeeUser['document']> =
    (inject(UserService).user as EmployeeUser | null)?.document ?? {};
  protected readonly previewing = new Action('load');
  /** For the preview, which may be opened again after a lost answer. */
  private readonly _sending = new Creation({
    read: (sent: SentText, unseen) => this._messageSending.findSent(sent, unseen),
  });
  protected canSend = false;

  ngOnInit(): void {
    this.canSend = !!this.message()?.learners.some(({ matches }) => matches > 0);
  }

  protected openEditModal(): void {
    const scope = {
      model: this.settings.report ?? {},
      submit: (text: MessageText) => void (this.settings.report = text),
    };
    this._own(this._modals.showModalWithTemplates('modal-edit-message', scope, { title: 'COMMUNICATOR.EDIT_MESSAGE' }));
  }

  protected openPreviewModal(message: DocumentMessage): void {
    void this.previewing.run(() => message.preview(this.settings.report ?? {}), {
      done: (preview) => this._page.destroyed || this._show(preview),
    });
  }

  private _show({ example, learners, send, request }: Preview): void {
    const cantSend = this._languageService.translate('COMMUNICATOR.CANT_SEND');
    const users = learners.map(({ learner, canSend }) => ({
      ...learner,
      error: canSend ? '' : cantSend,
      errorClassName: '_error',
    }));
    const onSent = () => {
      this._notificationService.showSuccessNotification({ text: 'COMMUNICATOR.MESSAGE_SENT' });
      handle.close();
      if (!this._page.destroyed) this._menuService.goHome();
    };
    const handle: ModalHandle = this._modals.showModalWithTemplates(
      'modal-preview-message',
      { users, report: example, request, sending: this._sending, submit: send, onSent },
      { title: 'COMMUNICATOR.PREVIEW_MESSAGE' },
    );
    this._own(handle);
  }
}
