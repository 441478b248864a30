import { Component, OnInit, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { FRichText } from '../../ui/rich-text/f-rich-text/f-rich-text';
import { MessageText } from './document-message';

/** Changes the text that goes with the documents; until it is saved, the old one stands. */
@Component({
  selector: 'f-document-message',
  imports: [BInputContainer, CancelDialog, FRichText, I18nPipe, WithFloatLabel],
  template: `
    <form novalidate (submit)="$event.preventDefault(); save(subject.value)">
      <div class="modal__body">
        <b-input-container caption="DOCUMENT.SUBJECT">
          <input
            #subject
            withFloatLabel
            type="text"
            name="subject"
            autocomplete="off"
            [placeholder]="'DOCUMENT.SUBJECT' | i18n"
            [value]="model().subject ?? ''"
          />
        </b-input-container>
        <f-rich-text label="DOCUMENT.BODY" [content]="body" (contentChange)="body = $event ?? ''" />
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main">{{ 'ACTION_WORD.SAVE' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FDocumentMessage implements OnInit {
  private readonly _modalHandle = inject(ModalHandle);

  readonly model = input.required<MessageText>();
  readonly submit = input.required<(text: MessageText) => void>();

  protected body = '';

  ngOnInit(): void {
    this.body = this.model().body ?? '';
  }

  protected save(subject: string): void {
    this.submit()({ subject: subject.trim(), body: this.body });
    this._modalHandle.close();
  }
}
