import { Component, inject, input } from '@angular/core';
import { Action, Actions } from '../../core/flow/action';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { fileIcon } from '../../ui/files/file-icon';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { DocumentAttachment, DocumentsService } from '../services/documents-service';

/** An entry of a learner's record that stands for one of the school's documents. */
export interface RecordDocument {
  document_id: string | number;
  summary?: string;
  comments?: string;
  attachments?: DocumentAttachment[];
}

/** The files of a document, and what is said of them; a tap downloads one. */
@Component({
  selector: 'document-files',
  imports: [Busy, ColonPipe, I18nPipe, SvgUse],
  template: `
    @if (document().attachments?.length) {
      <small>{{ 'ATTACHMENT.ATTACHMENTS_WITH_BRACKETS' | i18n | colon }}</small>
    }
    @for (attachment of document().attachments; track $index) {
      <button type="button" class="button _quiet" [busy]="downloads.of(attachment)" (click)="download(attachment)">
        @if (attachment.name) {
          <svg-use [name]="iconOf(attachment.name)" class="_small" />
        }
        <bdi>{{ attachment.name || ('ATTACHMENT.UNNAMED' | i18n) }}</bdi>
      </button>
    }
    @if (comments()) {
      <small>{{ 'COMMENT_BANK.COMMENTS' | i18n | colon }}</small>
      <p dir="auto">{{ comments() }}</p>
    }
  `,
  styleUrl: './document-files.scss',
})
export class DocumentFiles {
  private readonly _documentsService = inject(DocumentsService);

  readonly document = input.required<RecordDocument>();
  readonly comments = input<string>();

  protected readonly iconOf = fileIcon;
  protected readonly downloads = new Actions<DocumentAttachment>(() => new Action('load'));

  protected download(attachment: DocumentAttachment): void {
    const { document_id } = this.document();
    void this.downloads.of(attachment).run(() => this._documentsService.downloadDocument(document_id, attachment));
  }
}
