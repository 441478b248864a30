/*
 * Shows either the waiting submissions or the change log with its date range and export, depending
 * on which of the two the loaded data holds. The tabs and the date picker don't alter that data:
 * they work through route parameters, and what is shown comes in again through the data input. The
 * export uses the range that came with the loaded log.
 */
import { Component, computed, inject, input } from '@angular/core';
import { StateService } from '@uirouter/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { TabItem } from '../../../screens/services/navigation-service';
import { PageTabs } from '../../../screens/shared/page-tabs/page-tabs';
import { BDateRangeSelect, DateRange } from '../../../ui/dates/b-date-range-select/b-date-range-select';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ChangeLogEntry, CollectionLookups, SubmissionSummary } from '../../services/data-collection-records';
import { DataCollectionService } from '../../services/data-collection-service';
import { TLog } from './t-log/t-log';
import { TSubmissions } from './t-submissions';

/** What was loaded, for the one tab or the other. */
export interface ManageData {
  /**
   * The template looks for log first, so submissions are shown only when there is no log. An empty
   * array still counts as loaded and draws its table component.
   */
  submissions?: SubmissionSummary[];
  log?: { range: { from_date: string; until_date: string }; entries: ChangeLogEntry[] };
}

/** The office's screen: the changes that wait, and the log of those dealt with. */
@Component({
  selector: 'collection-manage',
  imports: [BDateRangeSelect, Busy, I18nPipe, PageTabs, SvgUse, TLog, TSubmissions, UiPageContainer],
  template: `
    <page-tabs [menu]="tabs()" />
    <ui-page-container>
      @if (data()?.log; as log) {
        <div class="tools">
          <b-date-range-select
            [dateFrom]="log.range.from_date"
            [dateTo]="log.range.until_date"
            [maxDaysRange]="60"
            (onChange)="showRange($event.newValue)"
          />
          <button type="button" class="button" [busy]="exporting" (click)="exportLog()">
            <svg-use name="export" class="_small" />
            {{ 'ACTION_WORD.EXPORT' | i18n }}
          </button>
        </div>
        <t-log [log]="log.entries" [lookups]="lookups() ?? {}" />
      } @else if (data()?.submissions; as submissions) {
        <t-submissions [submissions]="submissions" />
      }
    </ui-page-container>
  `,
  styleUrl: './collection-manage.scss',
})
export class CollectionManage {
  private readonly _dataCollectionService = inject(DataCollectionService);
  private readonly _stateService = inject(StateService);

  readonly data = input<ManageData | null>();
  readonly lookups = input<CollectionLookups | null>();

  /**
   * Shared by the export button's busy mark and exportLog(), so the button follows the request it
   * started.
   */
  protected readonly exporting = new Action('load');
  /** The log's days are forgotten when its tab is left. */
  protected readonly tabs = computed((): TabItem[] => {
    // Explicit nulls clear the dates, whereas leaving the keys out doesn't. With a log on screen
    // its tab is just { page: 'log' }, because spreading false adds nothing; without one it is {
    // page: 'log', dateFrom: null, dateTo: null }. The requests tab has the nulls in both cases.
    const noDates = { dateFrom: null, dateTo: null };
    return [
      { name: 'ANALYTICS.REQUESTS', params: { page: 'requests', ...noDates } },
      { name: 'ANALYTICS.LOG', params: { page: 'log', ...(!this.data()?.log && noDates) } },
    ];
  });

  /**
   * The picker's days go into the route and not into data, which keeps the address and the log
   * shown in step. Naming the page as well keeps the log tab chosen.
   */
  protected showRange({ from, to }: DateRange): void {
    void this._stateService.go('data-collection.manage', { page: 'log', dateFrom: from, dateTo: to });
  }

  protected exportLog(): void {
    // Both assertions hold because the export button is drawn only inside the template's log
    // branch. A caller from elsewhere would have to check for a log first.
    void this.exporting.run(() => this._dataCollectionService.exportLog(this.data()!.log!.range));
  }
}
