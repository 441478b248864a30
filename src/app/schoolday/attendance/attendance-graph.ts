/*
 * Draws one set of attendance counts as a chart, which is worked out again when `values` changes.
 */
import { Component, computed, inject, input } from '@angular/core';
import { BGraph } from '../../ui/charts/b-graph/b-graph';
import { GraphsService } from '../../ui/charts/graphs-service';
import { AttendanceValues } from './attendance-summary';

const PALETTE = 0;

/** The shares of the kinds of attendance. */
@Component({
  selector: 'attendance-graph',
  imports: [BGraph],
  template: '<b-graph [chartData]="chart()"><ng-content /></b-graph>',
})
export class AttendanceGraph {
  private readonly _graphsService = inject(GraphsService);

  readonly values = input<AttendanceValues | null>();
  /**
   * Null or missing values become an empty object, so the service has an object to read in each
   * case.
   */
  protected readonly chart = computed(() => this._graphsService.handleChartData(this.values() ?? {}, PALETTE));
}
