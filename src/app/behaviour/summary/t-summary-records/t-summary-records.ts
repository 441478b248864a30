/*
 * Sorts prepared record rows for its template and reports through outputs which record is opened
 * or deleted, so that acting on it is left to the parent. The sort state comes from the parent
 * too, while the sorted list is made here once, on init.
 */
import { Component, OnInit, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { DeviceService } from '../../../ui/layout/device-service';
import { compareNumbers } from '../../../ui/tables/comparators';
import { RowAction } from '../../../ui/tables/row-action';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { SortState, SortableItems, useSortableItems } from '../../../ui/tables/use-sortable-items';
import { PointsRecord, RecordKind } from '../../services/behaviour-records';
import { RecordRow } from '../summary-rows';

/** A learner's behaviour records or achievements. A phone shows less of each, and a row leads to the rest. */
@Component({
  selector: 't-summary-records',
  imports: [ChangeLimitOnScroll, I18nPipe, RowAction, SvgUse, UiSortButton, UiTable],
  templateUrl: './t-summary-records.html',
  styleUrl: './t-summary-records.scss',
})
export class TSummaryRecords implements OnInit {
  protected readonly deviceService = inject(DeviceService);

  readonly kind = input.required<RecordKind>();
  readonly rows = input.required<readonly RecordRow[]>();
  readonly sortState = input.required<SortState>();
  readonly hidePoints = input(false);
  readonly canDelete = input(false);
  /** A deletion is under way. */
  readonly isBusy = input(false);
  readonly opened = output<PointsRecord>();
  readonly deleted = output<PointsRecord>();

  protected readonly scrollConfig = { startCount: 20, increaseBy: 30 };
  /**
   * Filled in ngOnInit, because the required inputs have no value yet while the class is
   * constructed.
   */
  protected sorted!: SortableItems<RecordRow>;

  ngOnInit(): void {
    // The rows go in as a signal, not as a list read once. Dates sort by their milliseconds, as
    // the shown text starts with the day: '03/11/2026' would come before '04/10/2026' as text,
    // though it is later. Points are no field of a row and are read from its record.
    this.sorted = useSortableItems(this.rows, {
      state: this.sortState(),
      columns: {
        date: { value: ({ time }) => time, thenBy: ['types'] },
        recordedTeacherFullName: { thenBy: ['comments'] },
        points: { value: ({ record }) => record.points, compare: compareNumbers },
      },
    });
  }
}
