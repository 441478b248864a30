import { Component, inject, input } from '@angular/core';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { AnalyticsService } from '../../services/analytics-service';
import { AppliedFilterEntry } from './applied-filters';
import { BAnalyticsFiltersInfo } from './b-analytics-filters-info';

/** The place of an overview's chart or table: a prompt before it is asked for, and its filters below it. */
@Component({
  selector: 'b-analytics-overview',
  imports: [BAnalyticsFiltersInfo, UiEmpty],
  template: `
    @if (!analyticsData()) {
      <ui-empty icon="analytics" [text]="prompt" />
    } @else if (analyticsIsEmpty()) {
      <ui-empty icon="analytics" text="ANALYTICS.NO_DATA" />
    }
    <ng-content />
    @if (analyticsFilters().length) {
      <b-analytics-filters-info [filtersInfo]="analyticsFilters()" />
    }
  `,
})
export class BAnalyticsOverview {
  private readonly _analyticsService = inject(AnalyticsService);

  readonly analyticsData = input.required<object | null>();
  readonly analyticsFilters = input.required<AppliedFilterEntry[]>();
  readonly analyticsIsEmpty = input.required<boolean>();

  /** A report that is not the user's to open, but whose address they know, has no groups to choose from. */
  protected readonly prompt = this._analyticsService.isEnabled(this._analyticsService.reportId!)
    ? 'ANALYTICS.CHOOSE_THEN_UPDATE'
    : 'FORM_SELECT.NO_LONGER_OFFERED';
}
