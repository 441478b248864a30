/*
 * Lets the user switch between reports and gives the open one its outlets for filters and content.
 * A choice is held in coming, so that the select shows it at once, and the select falls back to
 * the service's reportId when the transition has ended, well or badly.
 */
import { Component, inject } from '@angular/core';
import { StateService, UIView } from '@uirouter/angular';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { AnalyticsService } from '../../services/analytics-service';

/** The choice of reports and a report's filters, beside its content. */
@Component({
  selector: 'b-analytics',
  imports: [BSelect, UIView],
  template: `
    <div class="filters">
      <b-select
        label="ANALYTICS.REPORT"
        name="report"
        placeholder="-"
        itemLabel="text"
        itemValue="id"
        [items]="menu"
        [isSearchable]="false"
        [value]="coming ?? analyticsService.reportId"
        (valueChange)="changeReport($event)"
      />
      <ui-view name="filters" />
    </div>
    <div class="content"><ui-view name="content" /></div>
  `,
  styleUrl: './b-analytics.scss',
})
export class BAnalytics {
  private readonly _stateService = inject(StateService);
  protected readonly analyticsService = inject(AnalyticsService);

  protected readonly menu = this.analyticsService.generateMenu();
  /** The report that was chosen and is still loading. */
  protected coming: string | null = null;

  protected changeReport(id: string): void {
    // Clears the mark only for the latest choice: if B is chosen while A still loads, the end of A
    // leaves B marked.
    const settle = () => this.coming === id && (this.coming = null);
    this.coming = id;
    this._stateService.go(`analytics.${id}`).then(settle, settle);
  }
}
