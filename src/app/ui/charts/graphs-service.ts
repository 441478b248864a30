import { Injectable, inject } from '@angular/core';
import type { ChartData, ChartOptions } from 'chart.js';
import { ColorService } from './color-service';

export interface LegendEntry {
  color: string;
  label: string;
  /** Per cent of the whole, to one decimal. */
  value: number;
}

export interface DoughnutChartConfig {
  type: 'doughnut';
  data: ChartData<'doughnut', number[], string>;
  options: ChartOptions<'doughnut'>;
  legendData: LegendEntry[];
}

/** One record for all: a chart that is given another works all its options out again. */
const options: ChartOptions<'doughnut'> = { cutout: '70%', scales: { x: { display: false }, y: { display: false } } };

/** Makes charts of counts. */
@Injectable({ providedIn: 'root' })
export class GraphsService {
  private readonly _colorService = inject(ColorService);

  /** Each value's share of the whole; what has none gets no part, no label and no line of the legend. */
  handleChartData(values: Record<string, unknown> = {}, palette: number): DoughnutChartConfig {
    const counts = Object.entries(values).map(([label, value]) => ({ label, count: parseFloat(String(value)) }));
    const total = counts.reduce((sum, { count }) => sum + (count || 0), 0);
    const legendData = counts
      .map(({ label, count }) => ({ label, value: Math.round((1000 * count) / total) / 10 }))
      .filter(({ value }) => Number.isFinite(value))
      .map((part) => ({ ...part, color: this._colorService.getColor(part.label, palette) }));
    return {
      type: 'doughnut',
      data: {
        labels: legendData.map(({ label }) => label),
        datasets: [
          {
            data: legendData.map(({ value }) => value),
            backgroundColor: legendData.map(({ color }) => color),
            borderWidth: 1,
            hoverBorderWidth: 2,
            hoverOffset: 6,
          },
        ],
      },
      options,
      legendData,
    };
  }
}
