import { Component, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { injectStaffView } from '../../../people/services/own-family';
import { DocumentAttachment, DocumentsService, LearnerDocument } from '../../../records/services/documents-service';
import { formats } from '../../../ui/dates/date-formats';
import { formatDate } from '../../../ui/dates/dates';
import { fileIcon } from '../../../ui/files/file-icon';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { compareDates } from '../../../ui/tables/comparators';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { injectAccessLog } from '../access-log';
import { FileChoice } from './file-choice';

/** A learner's documents, to download; staff also see who has opened them. */
@Component({
  selector: 't-documents',
  imports: [BLoader, FileChoice, I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-documents.html',
  styleUrl: './t-documents.scss',
})
export class TDocuments {
  private readonly _documentsService = inject(DocumentsService);
  private readonly _showLog = injectAccessLog(() => this.documents());

  /** Null while they load. */
  readonly documents = input<LearnerDocument[] | null>();

  protected readonly rows = useSortableItems(() => this.documents(), { columns: { date: { compare: compareDates } } });
  protected readonly hasLog = injectStaffView();
  /** One download or log at a time, for the whole table. */
  protected readonly fetching = new Action('load');

  protected iconsOf({ attachments }: LearnerDocument): string[] {
    return attachments?.length ? attachments.slice(0, 2).map(({ name }) => fileIcon(name)) : ['file'];
  }

  protected dateOf({ date }: LearnerDocument): string {
    return formatDate(date, formats.defaultDate);
  }

  protected download(document: LearnerDocument, file: DocumentAttachment): void {
    void this.fetching.run(() => this._documentsService.downloadDocument(document.id, file));
  }

  protected showLog(document: LearnerDocument, file: DocumentAttachment): void {
    void this.fetching.run(() => this._showLog(document, file));
  }
}
