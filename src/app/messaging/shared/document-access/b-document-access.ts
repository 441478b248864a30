/*
 * Shows how many learners the report found and the table of them, or a hint to add learners and
 * update while there is no answer. A report with no rows is still an array and so counts as true:
 * it goes to the table, not to the hint.
 */
import { Component, inject } from '@angular/core';
import { FoundNumber } from '../../../ui/layout/found-number';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { DocumentAccessReportService } from './document-access-report-service';
import { TDocumentAccess } from './t-document-access';

/** The access report, once it has been asked for. */
@Component({
  selector: 'b-document-access',
  imports: [FoundNumber, TDocumentAccess, UiEmpty],
  template: `
    <found-number [count]="report.shown?.value?.length ?? 0" [of]="report.shown?.question ?? ''" />
    @if (report.shown?.value; as rows) {
      <t-document-access [data]="rows" />
    } @else {
      <ui-empty icon="analytics" text="ANALYTICS.ADD_THEN_UPDATE" />
    }
  `,
})
export class BDocumentAccess {
  protected readonly report = inject(DocumentAccessReportService).report;
}
