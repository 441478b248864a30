import { AfterViewChecked, Component, ElementRef, inject, input, viewChild, viewChildren } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { UiEmpty } from '../../layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../modals/modal-default-service';
import { ModalHandle } from '../../modals/modal-handle';
import { HeldDocument, nameOf } from '../held-document';
import { Upload } from '../upload';

/** The files of a form, to look through and to take away. */
@Component({
  selector: 'modal-attachments',
  imports: [I18nPipe, SvgUse, UiEmpty],
  templateUrl: './modal-attachments.html',
  styleUrl: './modal-attachments.scss',
})
export class ModalAttachments implements AfterViewChecked {
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  protected readonly handle = inject(ModalHandle);
  private readonly _bins = viewChildren<ElementRef<HTMLElement>>('bin');
  private readonly _ok = viewChild.required<ElementRef<HTMLElement>>('ok');
  private _leaving: { attachment: HeldDocument; index: number } | null = null;

  readonly scope = input.required<{ upload: Upload; remove: (attachment: HeldDocument) => void }>();

  protected readonly nameOf = nameOf;

  /** The focus goes on from a row that is gone, which may be only when the school has agreed. */
  ngAfterViewChecked(): void {
    const leaving = this._leaving;
    if (!leaving || this.scope().upload.documents.includes(leaving.attachment)) return;
    if (document.activeElement !== document.body) return;
    this._leaving = null;
    (this._bins()[leaving.index] ?? this._bins().at(-1) ?? this._ok()).nativeElement.focus();
  }

  protected remove(attachment: HeldDocument, index: number): void {
    this._leaving = { attachment, index };
    this.scope().remove(attachment);
  }

  /** A file on its way has no more than a part there yet, and that is nothing to warn of. */
  protected isIncomplete(attachment: HeldDocument): boolean {
    const { uploaded, attachment_id } = attachment;
    if (uploaded || attachment === this.scope().upload.sending) return false;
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
