/*
 * Lists submissions in a table, or shows a notice when the list is empty. Each row's name links to
 * the state `data-collection.submission`, with the submission's own `param` as its parameters, or
 * an empty object where it has none. A missing or empty name becomes '-', so that the link still
 * has text to click. The directive exported as `shown` gets the full count as its limit, and its
 * firstOf picks the rows to render. The data-title attributes repeat the column headings on the
 * cells, so both places must change together.
 */
import { Component, input } from '@angular/core';
import { AnchorUISref, UISref } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { SubmissionSummary } from '../../services/data-collection-records';

/** The people whose changes wait for the office. */
@Component({
  selector: 't-submissions',
  imports: [AnchorUISref, ChangeLimitOnScroll, I18nPipe, UISref, UiEmpty, UiTable],
  template: `
    @if (submissions().length) {
      <ui-table variant="fullPage" transformToCards>
        <table>
          <thead>
            <tr>
              <th scope="col">{{ 'DATA_COLLECTION.NAME' | i18n }}</th>
              <th scope="col">{{ 'DATA_COLLECTION.TYPE' | i18n }}</th>
              <th scope="col">{{ 'DATA_COLLECTION.SUBMITTED_BY' | i18n }}</th>
              <th scope="col">{{ 'DATE_TIMING.DATE' | i18n }}</th>
            </tr>
          </thead>
          <tbody
            #shown="changeLimitOnScroll"
            [changeLimitOnScroll]="{ startCount: 15, increaseBy: 30 }"
            [limit]="submissions().length"
          >
            @for (submission of shown.firstOf(submissions()); track $index) {
              <tr>
                <th scope="row">
                  <a class="_row" uiSref="data-collection.submission" [uiParams]="submission.param ?? {}">
                    <bdi>{{ submission.for?.name || '-' }}</bdi>
                  </a>
                </th>
                <td class="_plain" [attr.data-title]="'DATA_COLLECTION.TYPE' | i18n">{{ submission.for?.type }}</td>
                <td [attr.data-title]="'DATA_COLLECTION.SUBMITTED_BY' | i18n">
                  <bdi>{{ submission.from?.name }}</bdi>
                </td>
                <td class="_tag _plain" [attr.data-title]="'DATE_TIMING.DATE' | i18n">{{ submission.submitted }}</td>
              </tr>
            }
          </tbody>
        </table>
      </ui-table>
    } @else {
      <ui-empty icon="datacollection_manage" text="DATA_COLLECTION.NO_SUBMISSIONS" />
    }
  `,
  styleUrl: './review-table.scss',
})
export class TSubmissions {
  /**
   * Rows appear in the order given, as nothing here sorts them, and they are tracked by index, not
   * by identity.
   */
  readonly submissions = input.required<SubmissionSummary[]>();
}
