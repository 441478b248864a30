import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LAttachments, ServerAttachment } from '../../../../ui/files/l-attachments/l-attachments';
import { ModalHandle } from '../../../../ui/modals/modal-handle';

/** The files that came with a message or a piece of homework. */
@Component({
  selector: 'modal-show-attachments',
  imports: [I18nPipe, LAttachments],
  template: `
    <div class="modal__body">
      <l-attachments [attachments]="attachments()" [download]="download()" />
    </div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.OK' | i18n }}</button>
    </div>
  `,
})
export class ModalShowAttachments {
  protected readonly modalHandle = inject(ModalHandle);

  readonly attachments = input<ServerAttachment[]>();
  readonly download = input<(choice: { attachmentId: string | number }) => unknown>();
}
