/*
 * Prepares the rows of one table and turns their values into the text of its cells. The rows are
 * built once at the start, with the strategy text made into markup with its addresses linked. The
 * formatters work on one value at a time and keep no state; those for dates, times and text put a
 * dash where there is nothing to show.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { DocumentAttachment, DocumentsService } from '../../../records/services/documents-service';
import { formatDate } from '../../../ui/dates/dates';
import { fileIcon } from '../../../ui/files/file-icon';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { asMarkup } from '../../../ui/rich-text/as-markup';
import { CleanHtml } from '../../../ui/rich-text/clean-html/clean-html';
import { linkAddresses } from '../../../ui/rich-text/link-addresses';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { DetailColumn } from '../../services/l-register-service';
import { RecordId } from '../../services/registers-records';

const NOTHING = '-';

/** One section of a learner's details, in the columns that it is given. */
@Component({
  selector: 't-register-details',
  imports: [CleanHtml, I18nPipe, NgTemplateOutlet, SvgUse, UiTable],
  templateUrl: './t-register-details.html',
  styleUrl: './t-register-details.scss',
})
export class TRegisterDetails implements OnInit {
  private readonly _documentsService = inject(DocumentsService);
  private readonly _languageService = inject(LanguageService);

  readonly table = input.required<DetailColumn[]>();
  readonly data = input.required<object[]>();
  protected rows: Record<string, any>[] = [];

  ngOnInit(): void {
    // Each row is copied, so the objects of the input keep their plain strategy text. Data set
    // after the start is not picked up here.
    this.rows = this.data().map((row: { strategy?: string }) => ({
      ...row,
      strategy: linkAddresses(asMarkup(row.strategy)),
    }));
  }

  protected dateOf(value: string | null | undefined): string {
    return formatDate(value, 'dd/MM/yyyy') || NOTHING;
  }

  /** Times come alone or with their day. */
  protected timeOf(value: string | null | undefined): string {
    // Both "15:30" and "2025-03-03 15:30:00" give "15:30", and an empty text gives the dash.
    return formatDate(value, 'HH:mm') || NOTHING;
  }

  /**
   * Booleans are taken first, or they would be printed as "true" and "false". `??` lets zero
   * through: 0 becomes "0", which counts as text, while null becomes an empty string and so the
   * dash.
   */
  protected textOf(value: string | number | boolean | null | undefined): string {
    if (typeof value === 'boolean') return this._languageService.translate(value ? 'COMMON.YES' : 'COMMON.NO');
    return asMarkup(String(value ?? '')) || NOTHING;
  }

  /**
   * An attachment may come without a name, and then there is no icon to choose.
   */
  protected iconOf(name: string | undefined): string | null {
    return name ? fileIcon(name) : null;
  }

  /**
   * A failure ends in `reportFault`, so the caller needs no catch of its own.
   */
  protected async downloadAttachment(documentId: RecordId, attachment: DocumentAttachment): Promise<void> {
    await this._documentsService.downloadDocument(documentId, attachment).catch(reportFault);
  }
}
