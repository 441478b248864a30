/*
 * Shows the callout report as a bar chart with two lists of colleagues under it. Nothing is drawn
 * until the service's report has a shown value. The chart then takes the data that the service has
 * prepared, and each table gets its entries together with a function that turns an entry into its
 * figure. The table of callers stops at ten rows, while that of responders has no limit.
 */
import { Component, inject } from '@angular/core';
import type { ChartOptions } from 'chart.js';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { BChart } from '../../../ui/charts/b-chart/b-chart';
import { CalloutOverviewService, Caller, Responder } from './callout-overview-service';
import { TCalloutCounts } from './t-callout-counts';

/** Callouts and responses by the day, and the colleagues behind them. */
@Component({
  selector: 'b-callout-overview',
  imports: [BChart, I18nPipe, TCalloutCounts],
  template: `
    @if (report.shown?.value; as overview) {
      <b-chart chartType="bar" [chartData]="overview.chart" [chartOptions]="options" [chartLegend]="true" />
      <section>
        <h3>{{ 'CALLOUT.TOP_REQUESTERS' | i18n }}</h3>
        <t-callout-counts
          heading="CALLOUT.REQUESTS_RESPONSES"
          [data]="overview.callers"
          [limit]="10"
          [countOf]="requestsOf"
        />
      </section>
      <section>
        <h3>{{ 'CALLOUT.TOP_RESPONDERS' | i18n }}</h3>
        <t-callout-counts heading="CALLOUT.RESPONDED" [data]="overview.responders" [countOf]="responsesOf" />
      </section>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, max(18rem, 40%)), 1fr));
      gap: var(--s5);
      padding: var(--s4) var(--inset) var(--inset);
    }

    b-chart {
      grid-column: 1 / -1;
      min-inline-size: 0;
    }

    h3 {
      margin-block-end: var(--s2);
    }
  `,
})
export class BCalloutOverview {
  private readonly _languageService = inject(LanguageService);
  protected readonly report = inject(CalloutOverviewService).report;

  /**
   * The axis titles are translated once, when the component is created, so this field has to stay
   * below _languageService. A precision of 0 keeps the ticks on whole numbers, as there is no half
   * callout.
   */
  protected readonly options: ChartOptions = {
    scales: {
      x: { title: { display: true, text: this._languageService.translate('DATE_TIMING.DATES') } },
      y: {
        title: { display: true, text: this._languageService.translate('CALLOUT.NUMBER_OF_CALLOUTS') },
        ticks: { precision: 0 },
      },
    },
  };
  /**
   * Puts two figures in one cell: 5 callouts with 3 responses read 5/3, and a missing figure
   * counts as 0.
   */
  protected readonly requestsOf = ({ callouts, responses }: Caller) => `${callouts ?? 0}/${responses ?? 0}`;
  protected readonly responsesOf = ({ responded }: Responder) => `${responded ?? 0}`;
}
