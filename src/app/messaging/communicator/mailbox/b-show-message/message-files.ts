import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { DemoModeService } from '../../../../core/session/demo-mode-service';
import { AttachmentsService } from '../../../../ui/files/attachments-service';
import { LAttachments, ServerAttachment } from '../../../../ui/files/l-attachments/l-attachments';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { Mailbox } from '../../../services/mailbox';
import { CommunicatorMessage } from '../../../services/message-records';

type Choice = { attachmentId: ServerAttachment['id'] };

/** The files of the open message. */
@Component({
  selector: 'message-files',
  imports: [I18nPipe, LAttachments],
  template: `
    <l-attachments [attachments]="attachments" [download]="downloadAttachment" />
    <button type="button" class="button _quiet" (click)="showAttachmentsModal()">
      {{ 'ATTACHMENT.ATTACHMENTS' | i18n }} ({{ attachments.length }})
    </button>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      column-gap: var(--s3);
      padding: var(--s1);
      border-radius: var(--r-field);
      background: var(--ground);
    }
    l-attachments {
      flex: 1 1 16rem;
    }
    .button {
      padding-inline: var(--s2);
      font-size: var(--t-small);
    }
  `,
})
export class MessageFiles {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _mailbox = inject(Mailbox);
  private readonly _modalDefaultService = inject(ModalDefaultService);

  readonly message = input.required<CommunicatorMessage>();

  protected get attachments(): ServerAttachment[] {
    return this.message().attachments ?? [];
  }

  protected readonly downloadAttachment = async ({ attachmentId }: Choice): Promise<void> => {
    // The demo has one file: the first that its first message carries.
    const demoFile = this._demoModeService.isDemoMode && this._mailbox.messages[0]?.attachments?.[0];
    if (demoFile) return this._attachmentsService.downloadDocument(demoFile).catch(reportFault);
    const attachment = this.attachments.find(({ id }) => id === attachmentId)!;
    attachment.isLoading = true;
    await this._download(this.message().id, attachmentId);
    attachment.isLoading = false;
  };

  protected showAttachmentsModal(): void {
    const { id } = this.message();
    const scope = {
      attachments: this.attachments,
      download: ({ attachmentId }: Choice) => this._download(id, attachmentId),
    };
    this._modalDefaultService.showModalWithTemplates('modal-show-attachments', scope, {
      title: 'ATTACHMENT.ATTACHMENTS',
    });
  }

  private async _download(message_id: string, attachment_id: ServerAttachment['id']): Promise<void> {
    try {
      const { attachment } = await this._mailbox.getAttachmentFromDB({ message_id, attachment_id });
      await this._attachmentsService.downloadDocument(attachment);
    } catch (failure) {
      reportFault(failure);
    }
  }
}
