import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { writeAmount } from '../../../core/i18n/write-amount';
import { BChart } from '../b-chart/b-chart';
import { DoughnutChartConfig } from '../graphs-service';

/** A doughnut of shares with its legend, from `graphsService.handleChartData`; the page's own content stands between. */
@Component({
  selector: 'b-graph',
  imports: [BChart, I18nPipe],
  template: `
    @let chart = chartData();
    @if (largest(); as largest) {
      <!-- The legend says the same in words. -->
      <div class="ring" aria-hidden="true">
        <p>
          <strong>{{ writeAmount(largest.value, 'percent') }}</strong>
          <small>{{ largest.label }}</small>
        </p>
        <b-chart [chartType]="chart!.type" [chartData]="chart!.data" [chartOptions]="chart!.options" />
      </div>
    } @else {
      <p>{{ 'COMMON.NO_DATA' | i18n }}</p>
    }
    <ng-content />
    @if (chart?.legendData?.length) {
      <ul>
        @for (part of chart!.legendData; track part.label) {
          <li>
            <i [style.background]="part.color"></i>
            <span>{{ part.label }}</span>
            <bdi>{{ writeAmount(part.value, 'percent') }}</bdi>
          </li>
        }
      </ul>
    }
  `,
  styleUrl: './b-graph.scss',
})
export class BGraph {
  /** Keep the same record between drawings: a new one draws the chart again. */
  readonly chartData = input<DoughnutChartConfig | null>();
  protected readonly writeAmount = writeAmount;
  protected readonly largest = computed(() =>
    [...(this.chartData()?.legendData ?? [])].sort((one, other) => other.value - one.value).at(0),
  );
}
