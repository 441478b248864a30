import { Component, OnInit, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { DashboardLearner, DashboardTable, createDashboard, useDashboardRows } from './dashboard-rows';

/** What the school knows of each learner of a class, in one table. */
@Component({
  selector: 't-class-dashboard',
  imports: [I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  template: `
    <ui-table variant="fullPage" transformToCards [fixedColumn]="!deviceService.isMobileScreen()">
      <table>
        <thead>
          <tr>
            @for (item of table.headerItems; track item.key) {
              <th scope="col" [uiSortButton]="item.key" [sorts]="rows">{{ item.value | i18n }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (row of rows.items; track row) {
            <tr>
              @for (item of table.headerItems; track item.key) {
                @let cell = row.cells[item.key];
                <td [class._title]="isName(item.key)" [attr.data-title]="item.value | i18n" [style]="cell?.css">
                  @if (cell?.value === true) {
                    <svg-use name="check" />
                    <span class="hidden">{{ 'COMMON.YES' | i18n }}</span>
                  } @else if (cell?.value || cell?.value === 0) {
                    {{ cell?.value }}
                  }
                </td>
              }
            </tr>
          } @empty {
            <tr>
              <td [colSpan]="table.headerItems.length || 1"><ui-empty /></td>
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styles: `
    /* A column is at least as wide as its longest word. */
    :is(th, td) {
      overflow-wrap: break-word;
    }

    /* A card's head is the whole name. */
    @media (width <= 740px) {
      ui-table tr > ._title {
        flex: 0 1 auto;
      }

      ._title + ._title {
        margin-inline-start: calc(-1 * var(--s3));
      }
    }
  `,
})
export class TClassDashboard implements OnInit {
  protected readonly deviceService = inject(DeviceService);

  readonly classDashboard = input.required<DashboardLearner[]>();

  protected table: DashboardTable = { headerItems: [], formattedData: [] };
  protected readonly rows = useDashboardRows(() => this.table.formattedData);

  protected isName(key: string): boolean {
    return key === 'surname' || key === 'forename';
  }

  ngOnInit(): void {
    this.table = createDashboard(this.classDashboard());
  }
}
