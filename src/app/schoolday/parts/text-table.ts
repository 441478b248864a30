import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UiSortButton } from '../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { SortColumn, SortConfig, SortableItems, useSortableItems } from '../../ui/tables/use-sortable-items';

export interface TextColumn<Row> extends SortColumn<Row> {
  key: keyof Row & string;
  /** A translation key. */
  title: string;
  /** The key's own value if unsaid. */
  text?: (row: Row) => unknown;
  /** A second line. */
  below?: (row: Row) => unknown;
  /** On a phone it heads the card. */
  isTitle?: boolean;
  /** There its title stands beside it. */
  isShort?: boolean;
}

export interface SortedTexts<Row> {
  columns: TextColumn<Row>[];
  rows: SortableItems<Row>;
}

export function sortedTexts<Row>(
  getRows: () => readonly Row[] | null | undefined,
  columns: TextColumn<NoInfer<Row>>[],
  first: Pick<SortConfig<Row>, 'key' | 'direction'> = {},
): SortedTexts<Row> {
  const byKey = Object.fromEntries(columns.map((column) => [column.key, column]));
  return { columns, rows: useSortableItems(getRows, { ...first, columns: byKey }) };
}

/** A table that is only read, and sorts by each of its columns; cards on a phone. */
@Component({
  selector: 'text-table',
  imports: [I18nPipe, UiSortButton, UiTable],
  template: `
    @let columns = table().columns;
    <ui-table transformToCards>
      <table>
        <thead>
          <tr>
            @for (column of columns; track column.key) {
              <th scope="col" [uiSortButton]="column.key" [sorts]="table().rows">{{ column.title | i18n }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (row of table().rows.items; track $index) {
            <tr>
              @for (column of columns; track column.key) {
                <td
                  [class._title]="column.isTitle"
                  [class._beside]="column.isShort"
                  [attr.data-title]="column.title | i18n"
                >
                  <div>
                    <bdi>{{ column.text ? column.text(row) : row[column.key] }}</bdi>
                    @if (column.below) {
                      <bdi class="below">{{ column.below(row) }}</bdi>
                    }
                  </div>
                </td>
              }
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styleUrl: './tables.scss',
})
export class TextTable<Row> {
  readonly table = input.required<SortedTexts<Row>>();
}
