import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { MessageDraft } from '../../message-draft';
import { MessageOptions } from '../message-options/message-options';

/** The composer's options where it has no room for them. They take effect at once, so there is nothing to save. */
@Component({
  selector: 'f-message-options',
  imports: [I18nPipe, MessageOptions],
  template: `
    <div class="modal__body"><message-options [draft]="draft()" [isInDialog]="true" /></div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.CLOSE' | i18n }}</button>
    </div>
  `,
})
export class FMessageOptions {
  protected readonly modalHandle = inject(ModalHandle);

  readonly draft = input.required<MessageDraft>();
}
