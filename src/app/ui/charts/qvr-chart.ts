import {
  Directive,
  DoCheck,
  ElementRef,
  NgZone,
  OnChanges,
  OnDestroy,
  SimpleChanges,
  inject,
  input,
  output,
} from '@angular/core';
import { ActiveElement, Chart, ChartData, ChartEvent, ChartOptions, ChartType, Plugin, registerables } from 'chart.js';
import { buildChartColorDefaults } from './chart-colors';
import { mergeOptions } from './merge-options';

Chart.register(...registerables);

/** Pixels between the edges of a sheet on upright A4. */
const PAPER_WIDTH = 680;

/** A click or the pointer on a chart, with the parts that were hit. */
export interface ChartHit {
  event: ChartEvent;
  active: ActiveElement[];
}

/** Draws a chart into its element, which needs a height and `position: relative`, and keeps it up to date. */
@Directive({
  selector: '[qvrChart]',
  host: { '(window:beforeprint)': 'drawForPaper()', '(window:afterprint)': 'drawForScreen()' },
})
export class QvrChart implements OnChanges, DoCheck, OnDestroy {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _zone = inject(NgZone);
  private _shownData = '';
  private _hovered = '';

  readonly qvrChartType = input<ChartType>();
  readonly qvrChartData = input<ChartData | null>();
  readonly qvrChartOptions = input<ChartOptions>();
  readonly qvrChartPlugins = input<Plugin[]>([]);
  readonly qvrChartLegend = input(false);
  readonly qvrChartClick = output<ChartHit>();
  readonly qvrChartHover = output<ChartHit>();

  chart: Chart | null = null;

  ngOnChanges({ qvrChartType, qvrChartPlugins, qvrChartOptions, qvrChartLegend }: SimpleChanges): void {
    this._zone.runOutsideAngular(() => {
      if (!this.chart || qvrChartType || qvrChartPlugins) this._build();
      else if (qvrChartOptions || qvrChartLegend) this._update({ options: this._createOptions() });
    });
  }

  /** The figures may have changed within their record. */
  ngDoCheck(): void {
    if (JSON.stringify(this.qvrChartData()) !== this._shownData) this._zone.runOutsideAngular(() => this._update());
  }

  ngOnDestroy(): void {
    this.chart?.destroy();
    this.chart = null;
  }

  /** No browser lays out the paper before it asks for the drawing, which the style sheet then fits in. */
  protected drawForPaper(): void {
    if (this.chart!.width > PAPER_WIDTH) this._resize(PAPER_WIDTH, this.chart!.height);
  }

  protected drawForScreen(): void {
    this._resize();
  }

  private get _type(): ChartType {
    return this.qvrChartType() || 'bar';
  }

  /** The chart keeps notes in its data, so it gets records of its own. */
  private get _data(): ChartData {
    const { labels = [], datasets = [] } = this.qvrChartData() ?? {};
    return { labels: [...labels], datasets: datasets.map((dataset) => ({ ...dataset })) };
  }

  private _build(): void {
    this.chart?.destroy();
    const canvas = document.createElement('canvas');
    this._element.replaceChildren(canvas);
    this.chart = new Chart(canvas, {
      type: this._type,
      data: this._data,
      options: this._createOptions(),
      plugins: [...this.qvrChartPlugins()],
    });
    this._shownData = JSON.stringify(this.qvrChartData());
  }

  /** New options and new figures often come together, and are drawn in one go. */
  private _update(changes: Partial<Pick<Chart, 'options'>> = {}): void {
    const figures = JSON.stringify(this.qvrChartData());
    Object.assign(this.chart!, changes, figures !== this._shownData && { data: this._data });
    this._shownData = figures;
    this.chart!.update();
  }

  /** At once, where a window that changes its size is waited for. */
  private _resize(width?: number, height?: number): void {
    this._zone.runOutsideAngular(() => {
      this.chart!.resize(width, height);
      this.chart!.update('resize');
    });
  }

  private _createOptions(): ChartOptions {
    const { color, fontFamily } = getComputedStyle(this._element);
    const defaults: ChartOptions = {
      responsive: true,
      maintainAspectRatio: false,
      resizeDelay: 400,
      animation: false,
      color,
      font: { family: fontFamily },
      plugins: { legend: { labels: { boxWidth: 12, font: { family: fontFamily } } } },
      datasets: { [this._type]: buildChartColorDefaults(this._type) },
      onClick: (event, active) => this.qvrChartClick.emit({ event, active }),
      onHover: (event, active) => this.qvrChartHover.emit({ event, active }),
    };
    const legend = { plugins: { colors: { enabled: false }, legend: { display: this.qvrChartLegend() } } };
    const options = mergeOptions(defaults, this.qvrChartOptions(), legend);
    const { onClick, onHover } = options;
    options.onClick = (event, active, chart) => this._zone.run(() => onClick?.call(chart, event, active, chart));
    options.onHover = (event, active, chart) => {
      const hovered = active.map(({ datasetIndex, index }) => `${datasetIndex}:${index}`).join();
      // The pointer moves all the time; only another part under it is news.
      if (hovered === this._hovered) return;
      this._hovered = hovered;
      this._zone.run(() => onHover?.call(chart, event, active, chart));
    };
    return options;
  }
}
