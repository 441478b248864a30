import { Component, OnChanges, SimpleChanges, input, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { compareNumbers } from '../../../ui/tables/comparators';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { forgetOrder, useSortableItems } from '../../../ui/tables/use-sortable-items';

const columns = [
  { key: 'present', title: 'REGISTER.PRESENT' },
  { key: 'absent', title: 'REGISTER.ABSENT' },
  { key: 'missing', title: 'REGISTER.MISSING' },
  { key: 'total_possible', title: 'REGISTER.TOTAL_POSSIBLE' },
  { key: 'present_percent', title: 'REGISTER.PRESENT_PERCENT' },
] as const;

export type StatutoryAttendanceRow = { label: string } & Record<(typeof columns)[number]['key'], number | string>;

/** The attendance of each group; a new answer stands in the server's order. */
@Component({
  selector: 'b-analytics-table',
  imports: [ChangeLimitOnScroll, I18nPipe, UiSortButton, UiTable],
  template: `
    <ui-table variant="fullPage" fixedColumn columns="minmax(6rem, 1.3fr) repeat(5, minmax(5.25rem, 1fr))">
      <table>
        <thead>
          <tr>
            <th scope="col"><span class="hidden">{{ 'ANALYTICS.GROUP_BY' | i18n }}</span></th>
            @for (column of columns; track column.key) {
              <th scope="col" class="_number" [uiSortButton]="column.key" [sorts]="rows" (sort)="shown.restart()">
                {{ column.title | i18n }}
              </th>
            }
          </tr>
        </thead>
        <tbody
          #shown="changeLimitOnScroll"
          [changeLimitOnScroll]="{ startCount: 25, increaseBy: 25 }"
          [limit]="tableData().length"
        >
          @for (row of shown.firstOf(rows.items); track $index) {
            <tr>
              <th scope="row"><bdi>{{ row.label }}</bdi></th>
              @for (column of columns; track column.key) {
                <td class="_number">{{ row[column.key] }}</td>
              }
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styles: `
    :host {
      --table: 60dvh;

      display: block;
    }

    // All five columns fit a tablet.
    ui-table table {
      inline-size: max(100%, 32.25rem);
    }

    ui-table ._number {
      padding-inline-start: 0;
    }
  `,
})
export class BAnalyticsTable implements OnChanges {
  private readonly _shown = viewChild(ChangeLimitOnScroll);

  readonly tableData = input.required<StatutoryAttendanceRow[]>();

  protected readonly columns = columns;
  protected readonly rows = useSortableItems(() => this.tableData(), {
    columns: () => ({ compare: compareNumbers }),
    startsAfresh: true,
  });

  ngOnChanges({ tableData }: SimpleChanges): void {
    if (tableData.firstChange) return;
    forgetOrder(this.rows.state);
    this._shown()?.restart();
  }
}
