/*
 * Draws the access report as a table that can be sorted and grows as the user scrolls. Everything
 * follows from the data input: the sorted rows, the documents given to the access log and the
 * number of learners added at each step. When a new report arrives, ngOnChanges starts the drawing
 * again from the first step, so the length reached in the last report is not carried over.
 */
import { Component, OnChanges, computed, input, viewChild } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LearnerDocument } from '../../../records/services/documents-service';
import { fileIcon } from '../../../ui/files/file-icon';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { injectAccessLog } from '../../documents/access-log';
import { Reader } from './access-query';
import { AccessRow, AccessedFile } from './document-access-report-service';

/** Lines drawn at a time: about a window's height. */
const LINES_OF_A_STEP = 22;

/** For each learner every document and file, and who has opened it. */
@Component({
  selector: 't-document-access',
  imports: [ChangeLimitOnScroll, ColonPipe, I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-document-access.html',
  styleUrl: './t-document-access.scss',
})
export class TDocumentAccess implements OnChanges {
  /**
   * Takes a function and not the list itself: data is declared further down, and a required input
   * cannot be read while the class is being built.
   */
  private readonly _showLog = injectAccessLog(() => this.data().flatMap(({ documents }) => documents ?? []));
  private readonly _shown = viewChild(ChangeLimitOnScroll);

  readonly data = input.required<AccessRow[]>();

  protected readonly rows = useSortableItems(() => this.data(), { key: 'name' });
  protected readonly readers: { key: Reader; title: string; hint: string }[] = [
    { key: 'employee', title: 'ROLE.EMPLOYEE', hint: 'DOCUMENT.EMPLOYEE_ACCESSED' },
    { key: 'learner', title: 'ROLE.LEARNER', hint: 'DOCUMENT.LEARNER_ACCESSED' },
    { key: 'parent', title: 'ROLE.PARENT', hint: 'DOCUMENT.PARENT_ACCESSED' },
  ];
  /** A learner takes two lines or dozens, as the filters have it. */
  protected readonly scrollConfig = computed(() => {
    const learners = this.data();
    const documents = learners.flatMap((learner) => learner.documents ?? []);
    // Counts one line for each learner, each document and each attached file, with missing lists
    // counted as none.
    const lines = learners.length + documents.length + documents.flatMap(({ attachments }) => attachments ?? []).length;
    // The step is in learners, not lines. With 10 learners, 30 documents and 70 files there are
    // 110 lines, so 22 * 10 / 110 gives 2 learners a step; learners without documents take a line
    // each, which gives 22. Rounding up keeps the step at one or more where a learner has very
    // many files, as a step of 0 would never add a row.
    const count = Math.ceil((LINES_OF_A_STEP * learners.length) / lines);
    return { startCount: count, increaseBy: count };
  });
  /**
   * Passed on as a field so that the template can reach it.
   */
  protected readonly fileIcon = fileIcon;
  protected readonly fetching = new Action('load');

  ngOnChanges(): void {
    // Before the first drawing there is no scroll directive yet, so there is nothing to restart.
    const shown = this._shown();
    if (!shown) return;
    // Comes before the counter is set, so that the new report's step is what stands in the end.
    shown.restart();
    // The table has not been given the new report's step yet.
    shown.counter = this.scrollConfig().startCount;
  }

  /**
   * Goes through the action, which lets the template follow the fetching.
   */
  protected showLog(document: LearnerDocument, file: AccessedFile): void {
    void this.fetching.run(() => this._showLog(document, file));
  }
}
