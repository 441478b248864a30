import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, booleanAttribute, computed, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { DateText } from '../../ui/dates/date-text';
import { UiTable } from '../../ui/tables/ui-table/ui-table';

interface RecordColumn {
  /** A translation key, or a text as it is shown. */
  title: string;
  /** The row's member that is shown as it came, but for dates. */
  field?: string;
  /** Draws the cell in place of a `field`, and is given the row. */
  cell?: TemplateRef<unknown>;
  /** On a phone a long text stands below its column's title; some cells say themselves what they hold. */
  caption?: 'above' | 'own';
}

/** A list out of a learner's record. */
@Component({
  selector: 'record-table',
  imports: [DateText, I18nPipe, NgTemplateOutlet, UiTable],
  template: `
    <ui-table transformToCards>
      <table>
        <thead>
          <tr>
            @for (column of shownColumns(); track $index) {
              <th scope="col">{{ column.title | i18n }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (row of rows(); track $index) {
            <tr>
              @for (column of shownColumns(); track $index) {
                @let text = column.field && row[column.field];
                <td
                  [class._below]="column.caption === 'above'"
                  [class._blank]="skipsEmpty() && !text"
                  [attr.data-title]="column.caption === 'own' ? null : (column.title | i18n)"
                >
                  @if (column.cell) {
                    <ng-container *ngTemplateOutlet="column.cell; context: { $implicit: row }" />
                  } @else {
                    <bdi class="text">{{ text | dateText }}</bdi>
                  }
                </td>
              }
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styleUrl: './record-table.scss',
})
export class RecordTable {
  /** False stands for a column that this user does not get. */
  readonly columns = input.required<(RecordColumn | false)[]>();
  readonly rows = input.required<readonly Record<string, any>[]>();
  /** A phone leaves out the cells that hold nothing. */
  readonly skipsEmpty = input(false, { transform: booleanAttribute });

  protected readonly shownColumns = computed(() => this.columns().filter((column) => !!column));
}
