import { Component, computed, input, linkedSignal } from '@angular/core';
import type { Chart, ChartEvent, ChartOptions } from 'chart.js';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BChart } from '../../../ui/charts/b-chart/b-chart';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { AnalyticsChartData, SelectedChartData, detailsOf } from './chart-data';

/** A tooltip, or a mark under the pointer, draws the whole chart again. Among more points the details do without them. */
const MANY_POINTS = 400;
const MANY_BARS = 15;
const STILL = { hover: { mode: null }, plugins: { tooltip: { enabled: false, events: [] } } } as object;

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
  protected readonly options = computed<ChartOptions>(() => {
    const { type, data, axisTitle } = this.chartData();
    // Slanted names of many bars would lie over each other. Upright ones are left out only where there is no room.
    const isUpright = type === 'bar' && data.labels.length > MANY_BARS;
    return {
      scales: {
        x: { ticks: { autoSkip: type === 'line' || isUpright, minRotation: isUpright ? 90 : 0, maxRotation: 90 } },
        y: { title: { display: true, text: axisTitle }, ticks: { precision: 0 } },
      },
      onClick: (event, _, chart) => this._tap(event, chart),
      // The pointer tells the names, and need not hit a thin bar.
      ...(isUpright && { interaction: { mode: 'index', intersect: false } }),
      ...(this._isCrowded && STILL),
    };
  });

  protected showDetails(index: number, line?: number): void {
    this.selectedChartData.set(detailsOf(this.chartData(), index, line));
  }

  private get _isCrowded(): boolean {
    const { type, data } = this.chartData();
    return type === 'line' && data.labels.length * data.datasets.length > MANY_POINTS;
  }

  private _tap({ x, native }: ChartEvent, chart: Chart): void {
    const chartData = this.chartData();
    const [point] = chart.getElementsAtEventForMode(native!, 'nearest', { intersect: true }, false);
    const index = point?.index ?? chart.scales['x'].getValueForPixel(x ?? 0) ?? -1;
    if (chartData.type !== 'line' || !(index in chartData.data.labels)) return;
    this.showDetails(index, point?.datasetIndex);
  }
}
