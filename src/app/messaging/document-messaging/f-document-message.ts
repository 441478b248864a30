import { Component, OnInit, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { FRichText } from '../../ui/rich-text/f-rich-text/f-rich-text';
import { joinLines } from '../../ui/rich-text/join-lines';
import { MessageText } from './document-message';

/** Changes the text that goes with the documents; until it is saved, the old one stands. */
@Component({
  selector: 'f-document-message',
  imports: [BInputContainer, EditForm, FRichText, I18nPipe, WithFloatLabel],
  template: `
    <edit-form
      action="ACTION_WORD.SAVE"
      [save]="() => submit()({ subject: subject.value.trim(), body: joinLines(body) })"
    >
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
    </edit-form>
  `,
})
export class FDocumentMessage implements OnInit {
  readonly model = input.required<MessageText>();
  readonly submit = input.required<(text: MessageText) => void>();

  protected readonly joinLines = joinLines;
  protected body = '';

  ngOnInit(): void {
    this.body = this.model().body ?? '';
  }
}
