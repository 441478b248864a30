/*
 * Draws a titled table from column definitions and rows that the parent passes in. Each column
 * pairs a title key with a function that reads the cell's text from a row, so nothing here depends
 * on the shape of a row. The title is used twice: as the header cell, and as the data-title of
 * every cell beneath it.
 */
import { Component, input } from '@angular/core';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../ui/tables/ui-table/ui-table';

/** A column's title, and what it shows of a row. */
export type RoomColumn<Row> = [title: string, text: (row: Row) => string | null | undefined];

/** Closures or room changes, in the server's order and words. */
@Component({
  selector: 't-room-list',
  imports: [ColonPipe, I18nPipe, UiEmpty, UiTable],
  template: `
    <h2>{{ heading() | i18n | colon }}</h2>
    <ui-table transformToCards>
      <table [attr.aria-label]="heading() | i18n">
        <thead>
          <tr>
            @for (column of columns(); track $index) {
              <th scope="col">{{ column[0] | i18n }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (row of rows(); track $index) {
            <tr>
              @for (column of columns(); track $index) {
                <td [attr.data-title]="column[0] | i18n">
                  <bdi>{{ column[1](row) }}</bdi>
                </td>
              }
            </tr>
          }
        </tbody>
      </table>
      @if (!rows()?.length) {
        <ui-empty />
      }
    </ui-table>
  `,
  styles: `
    h2 {
      margin-block-end: var(--s2);
      font-size: var(--t-lead);
    }
  `,
})
export class TRoomList<Row> {
  readonly heading = input.required<string>();
  readonly columns = input.required<RoomColumn<Row>[]>();
  /**
   * Null, undefined and an empty array look alike: the header row stays, no body row is drawn and
   * the empty notice appears below.
   */
  readonly rows = input.required<Row[] | null | undefined>();
}
