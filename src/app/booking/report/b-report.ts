import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { formatDate } from '../../ui/dates/dates';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { loadInTurn } from '../page/load-in-turn';
import { ResourceBookingService, UsageRange, reportStart } from '../services/resource-booking-service';
import { TBookingsReport } from './t-bookings-report';

/** How much each resource was used between two days. */
@Component({
  selector: 'b-report',
  imports: [BDateTimeSelect, I18nPipe, TBookingsReport, UiPageContainer],
  template: `
    <ui-page-container padded>
      <div class="range">
        <b-date-time-select
          visibleDateFormat="DD/MM/YYYY"
          label="REPORT_CARD.DATE_FROM"
          [placeholder]="defaults.from_date"
          [maxDate]="chosen.until_date ?? defaults.until_date"
          [date]="chosen.from_date"
          (dateChange)="choose({ from_date: $event! })"
        />
        <b-date-time-select
          visibleDateFormat="DD/MM/YYYY"
          label="REPORT_CARD.TO"
          [placeholder]="defaults.until_date"
          [minDate]="chosen.from_date"
          [date]="chosen.until_date"
          (dateChange)="choose({ until_date: $event! })"
        />
      </div>
      @if (!loads.isRunning && !isRangeShown) {
        <p role="status" class="outdated">
          {{
            'RESOURCE_BOOKING.OTHER_RANGE_SHOWN'
              | i18n: { FROM: dayOf(shown.from_date), UNTIL: dayOf(shown.until_date) }
          }}
        </p>
      }
      <t-bookings-report [report]="report" [attr.aria-busy]="loads.isRunning" />
    </ui-page-container>
  `,
  styleUrl: '../changes/outdated.scss',
  styles: `
    .range {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 14rem));
      gap: var(--s3);
    }

    @media (width <= 20rem) {
      .range {
        grid-template-columns: minmax(0, 1fr);
      }
    }
  `,
})
export class BReport {
  private readonly _service = inject(ResourceBookingService);

  protected readonly defaults = this._service.dates!;
  protected readonly chosen: Partial<UsageRange> = {};
  protected report = this._service.report;
  /** The range of the report, which stays when another one fails to load. */
  protected shown = this.defaults;
  protected readonly loads = loadInTurn(async (range: UsageRange) => {
    await this._service.getResourceUsage(range);
    this.report = this._service.report;
    this.shown = range;
  });

  protected get isRangeShown(): boolean {
    const { from_date, until_date } = this._range;
    return this.shown.from_date === from_date && this.shown.until_date === until_date;
  }

  protected choose(day: Partial<UsageRange>): void {
    Object.assign(this.chosen, day);
    const { from_date, until_date } = this._range;
    // The usual start may lie after the chosen end.
    if (from_date > until_date) this.chosen.from_date = reportStart(until_date);
    void this.loads.ask(this._range);
  }

  protected dayOf(date: string): string {
    return formatDate(date, 'dd/MM/yyyy');
  }

  private get _range(): UsageRange {
    return { ...this.defaults, ...this.chosen };
  }
}
