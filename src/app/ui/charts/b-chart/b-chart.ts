import { Component, booleanAttribute, computed, inject, input, output } from '@angular/core';
import type { ChartData, ChartOptions, ChartType, Plugin } from 'chart.js';
import { DeviceService } from '../../layout/device-service';
import { mergeOptions } from '../merge-options';
import { ChartHit, QvrChart } from '../qvr-chart';

/** A chart in the client's look; who can't see it hears its figures. The property `--chart` gives its height. */
@Component({
  selector: 'b-chart',
  imports: [QvrChart],
  templateUrl: './b-chart.html',
  styleUrl: './b-chart.scss',
})
export class BChart {
  private readonly _ownOptions = createOptions(inject(DeviceService).isMobileScreen());

  readonly chartData = input<ChartData | null>();
  readonly chartType = input<ChartType>();
  /** Laid over the chart's own options. */
  readonly chartOptions = input<ChartOptions>();
  readonly chartPlugins = input<Plugin[]>([]);
  readonly chartLegend = input(false);
  /** The bars can be pressed, and the keyboard finds a button for each. */
  readonly barsLeadOn = input(false, { transform: booleanAttribute });
  /** The place of the bar that was pressed. */
  readonly chartOnBar = output<number>();
  readonly chartOnClick = output<ChartHit>();
  readonly chartOnHover = output<ChartHit>();

  protected readonly options = computed(() => mergeOptions(this._ownOptions, this.chartOptions()));
  protected isOverBar = false;

  /** "Year 7: 12", or "Year 7: Present 20, Absent 3" when there are several sets of data. */
  protected get figures(): string[] {
    const { labels = [], datasets = [] } = this.chartData() ?? {};
    return labels.map((label, index) => {
      const values = datasets.map((dataset) =>
        [datasets.length > 1 ? dataset.label : '', dataset.data[index] ?? '-'].filter((part) => part !== '').join(' '),
      );
      return `${[label].flat().join(', ')}: ${values.join(', ')}`;
    });
  }

  protected press(hit: ChartHit): void {
    this.chartOnClick.emit(hit);
    const bar = hit.active.at(-1);
    if (bar && this.barsLeadOn()) this.chartOnBar.emit(bar.index);
  }

  protected hover(hit: ChartHit): void {
    this.isOverBar = hit.active.length > 0;
    this.chartOnHover.emit(hit);
  }
}

function createOptions(isPhone: boolean): ChartOptions {
  const axis = {
    title: { font: { size: isPhone ? 10 : 14 } },
    ticks: { font: { size: isPhone ? 8 : 12 } },
  };
  return {
    scales: { x: axis, y: { ...axis, beginAtZero: true } },
    elements: { line: { borderWidth: 1, tension: 0.4, cubicInterpolationMode: 'monotone' } },
  };
}
