/*
 * Draws homework rows as a table whose cells follow a fixed list of columns, or an empty state
 * when there is nothing to list. Rows come in through one input and nothing goes back out, so
 * fetching them is the parent's part. One column entry serves its heading, its cells and the title
 * that each cell carries.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { HomeworkOverviewRow } from './overview-levels';

/** The homework of the overview report's last level. */
@Component({
  selector: 't-homework-overview',
  imports: [I18nPipe, UiEmpty, UiTable],
  template: `
    @if (data()?.length) {
      <ui-table transformToCards>
        <table>
          <thead>
            <tr>
              @for (column of columns; track column.field) {
                <th>{{ column.title | i18n }}</th>
              }
            </tr>
          </thead>
          <tbody>
            @for (row of data(); track $index) {
              <tr>
                @for (column of columns; track column.field) {
                  <td [attr.data-title]="column.title | i18n"><bdi>{{ row[column.field] }}</bdi></td>
                }
              </tr>
            }
          </tbody>
        </table>
      </ui-table>
    } @else {
      <ui-empty />
    }
  `,
})
export class THomeworkOverview {
  /**
   * Undefined, null and an empty list all lead to the empty state.
   */
  readonly data = input<HomeworkOverviewRow[] | null>();

  /**
   * The literal types let the template's row[column.field] be checked against HomeworkOverviewRow.
   * ownerName is the name that groupLevel looked up by owner_id, so its cell stays blank for an
   * owner who is not among the employees.
   */
  protected readonly columns = [
    { field: 'activity', title: 'HOMEWORK.ACTIVITY' },
    { field: 'due_date', title: 'DATE_TIMING.DUE_DATE' },
    { field: 'duration', title: 'HOMEWORK.DURATION' },
    { field: 'ownerName', title: 'HOMEWORK.SET_BY' },
  ] as const;
}
