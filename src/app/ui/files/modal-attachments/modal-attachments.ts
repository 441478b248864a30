import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { UiEmpty } from '../../layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../modals/modal-default-service';
import { ModalHandle } from '../../modals/modal-handle';
import { AttachmentsService } from '../attachments-service';
import { HeldDocument, nameOf } from '../held-document';

/** The files of a form, to look through and to take away. */
@Component({
  selector: 'modal-attachments',
  imports: [I18nPipe, SvgUse, UiEmpty],
  templateUrl: './modal-attachments.html',
  styleUrl: './modal-attachments.scss',
})
export class ModalAttachments {
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  protected readonly handle = inject(ModalHandle);
  protected readonly attachmentsService = inject(AttachmentsService);

  readonly scope = input.required<{ attachments: HeldDocument[]; remove: (attachment: HeldDocument) => void }>();

  protected readonly nameOf = nameOf;

  /** A file on its way has no more than a part there yet, and that is nothing to warn of. */
  protected isIncomplete(attachment: HeldDocument): boolean {
    const { uploaded, attachment_id } = attachment;
    if (uploaded || attachment === this.attachmentsService.sending) return false;
    return uploaded === false || attachment_id != null;
  }

  protected showWarning(): void {
    const scope = {
      title: this._languageService.translate('ATTACHMENT.ATTACHMENT_UPLOAD_INCOMPLETE'),
      body: this._languageService.translate('ATTACHMENT.FILE_NOT_ATTACHED'),
    };
    this._modalDefaultService.showModalWithTemplates('modal-show-notice', scope, { title: 'COMMON.WARNING' });
  }
}
