import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { AccessLogEntry } from '../../records/services/documents-service';
import { DateText } from '../../ui/dates/date-text';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../ui/tables/ui-table/ui-table';

/** Who has opened a file, and when. */
@Component({
  selector: 't-access-log',
  imports: [DateText, I18nPipe, UiEmpty, UiTable],
  template: `
    <div class="modal__body">
      @if (data().length) {
        <ui-table>
          <table>
            <thead>
              <tr>
                <th scope="col">{{ 'DATE_TIMING.DATE_TIME' | i18n }}</th>
                <th scope="col">{{ 'DOCUMENT.USER_TYPE' | i18n }}</th>
                <th scope="col">{{ 'STUDENT_ACCOUNT_DETAILS.NAME' | i18n }}</th>
              </tr>
            </thead>
            <tbody>
              @for (entry of data(); track $index) {
                <tr>
                  <td><bdi>{{ entry.accessed | dateText }}</bdi></td>
                  <td>{{ entry.user_type }}</td>
                  <td><bdi>{{ entry.name }}</bdi></td>
                </tr>
              }
            </tbody>
          </table>
        </ui-table>
      } @else {
        <ui-empty />
      }
    </div>
  `,
  styles: ':host :is(th, td) { overflow-wrap: break-word; }',
})
export class TAccessLog {
  readonly data = input.required<AccessLogEntry[]>();
}
