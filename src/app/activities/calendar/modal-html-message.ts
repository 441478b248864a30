import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { CleanHtml } from '../../ui/rich-text/clean-html/clean-html';
import { ModalHandle } from '../../ui/modals/modal-handle';

/** A text with its markup, such as the notes of a calendar entry. */
@Component({
  selector: 'modal-html-message',
  imports: [CleanHtml, I18nPipe],
  template: `
    <div class="modal__body">
      @if (heading()) {
        <h3>{{ heading() }}</h3>
      }
      <div [cleanHtml]="body()"></div>
    </div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.CLOSE' | i18n }}</button>
    </div>
  `,
})
export class ModalHtmlMessage {
  protected readonly modalHandle = inject(ModalHandle);

  readonly heading = input<string>();
  readonly body = input<string>();
}
