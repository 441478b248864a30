import { Component, computed, input, linkedSignal } from '@angular/core';
import type { ActiveElement, Chart, ChartEvent, ChartOptions } from 'chart.js';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BChart } from '../../../ui/charts/b-chart/b-chart';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { AnalyticsChartData, SelectedChartData, detailsOf } from './chart-data';

/** An overview's bars or lines; a tap among the lines tells which of them stands where. */
@Component({
  selector: 'b-analytics-chart',
  imports: [BChart, I18nPipe, SvgUse],
  templateUrl: './b-analytics-chart.html',
  styleUrl: './b-analytics-chart.scss',
})
export class BAnalyticsChart {
  readonly chartData = input.required<AnalyticsChartData>();

  protected readonly selectedChartData = linkedSignal<AnalyticsChartData, SelectedChartData | null>({
    source: this.chartData,
    computation: () => null,
  });
  protected readonly options = computed<ChartOptions>(() => ({
    scales: { y: { title: { display: true, text: this.chartData().axisTitle }, ticks: { precision: 0 } } },
    onClick: (event, hit, chart) => this._tap(event, hit, chart),
  }));

  protected showDetails(index: number, line?: number): void {
    this.selectedChartData.set(detailsOf(this.chartData(), index, line));
  }

  private _tap({ x }: ChartEvent, [point]: ActiveElement[], { scales }: Chart): void {
    const chartData = this.chartData();
    const index = point?.index ?? scales['x'].getValueForPixel(x ?? 0) ?? -1;
    if (chartData.type !== 'line' || !(index in chartData.data.labels)) return;
    this.showDetails(index, point?.datasetIndex);
  }
}
