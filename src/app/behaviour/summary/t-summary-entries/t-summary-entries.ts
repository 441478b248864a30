import { Component, OnInit, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { formats } from '../../../ui/dates/date-formats';
import { formatDate, readAnyDate } from '../../../ui/dates/dates';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { SortState, SortableItems, useSortableItems } from '../../../ui/tables/use-sortable-items';
import { EntryColumn } from '../summary-tabs';

type Entry = Record<string, any>;

/** A learner's detentions, report cards or initiatives: a table, and on a phone a card for each. */
@Component({
  selector: 't-summary-entries',
  imports: [I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-summary-entries.html',
  styles: `
    :host {
      display: block;
    }
  `,
})
export class TSummaryEntries implements OnInit {
  protected readonly deviceService = inject(DeviceService);

  readonly entries = input.required<readonly Entry[]>();
  readonly columns = input.required<readonly EntryColumn[]>();
  readonly emptyText = input.required<string>();
  readonly sortState = input.required<SortState>();
  /** Each entry has a button that opens it. */
  readonly hasDetails = input(false);
  readonly opened = output<Entry>();

  protected sorted!: SortableItems<Entry>;

  /** The natural order reads the numbers in a text, and so sorts times too: 9:05 comes before 15:30. */
  ngOnInit(): void {
    const isDate = (key: string) => this.columns().some(({ field, isDate }) => isDate && field === key);
    this.sorted = useSortableItems(this.entries, {
      state: this.sortState(),
      columns: (key) => (isDate(key) ? { value: (entry) => readAnyDate(entry[key])?.valueOf() } : {}),
    });
  }

  protected textOf(entry: Entry, { field, isDate }: EntryColumn): string {
    return isDate ? formatDate(entry[field], formats.defaultDate) : String(entry[field] ?? '');
  }
}
