import { Component, OnChanges, SimpleChanges, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { writeAmount } from '../../core/i18n/write-amount';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { compareNumbers } from '../../ui/tables/comparators';
import { UiSortButton } from '../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../ui/tables/use-sortable-items';
import { ResourceUsageRow } from '../services/resource-booking-service';

const shares = [
  { key: 'timetabled', title: 'RESOURCE_BOOKING.TIMETABLED' },
  { key: 'booked', title: 'RESERVATION.BOOKED' },
  { key: 'used', title: 'RESOURCE_BOOKING.USAGE_TOTAL' },
] as const;

/** Each resource's use; its row opens to the staff who used it. */
@Component({
  selector: 't-bookings-report',
  imports: [I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-bookings-report.html',
  styleUrl: './t-bookings-report.scss',
})
export class TBookingsReport implements OnChanges {
  readonly report = input.required<ResourceUsageRow[] | null>();

  protected readonly shares = shares;
  protected readonly rows = useSortableItems(() => this.report(), {
    key: 'description',
    columns: Object.fromEntries(
      shares.map(({ key }) => [
        key,
        { value: (row: ResourceUsageRow) => row.periods?.[key]?.percent, compare: compareNumbers },
      ]),
    ),
  });

  /** A later report stands as it came; each column's next press goes on from its last. */
  ngOnChanges({ report }: SimpleChanges): void {
    if (!report.firstChange) this.rows.state.key = undefined;
  }

  protected percent(figure: number | string | null | undefined): string {
    return figure == null ? '' : writeAmount(+figure, 'percent');
  }
}
