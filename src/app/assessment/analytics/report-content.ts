/*
 * Shows the content component of the given report, or an offer to ask again when its request was
 * refused. The state of the request comes from the report's own service, read anew at each check.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, Injector, inject, input } from '@angular/core';
import { Answer } from '../../core/flow/answer';
import { AskAgain } from '../../ui/layout/ask-again';
import { Awaits } from '../../ui/layout/awaits';
import { AnalyticsReport } from '../shared/analytics-report';

/** The figures of any report. They rest until they are those that were asked for. */
@Component({
  selector: 'report-content',
  imports: [AskAgain, Awaits, NgComponentOutlet],
  template: `
    @if (figures.isRefused) {
      <ask-again [answer]="figures" />
    } @else {
      <div [awaits]="figures"><ng-container *ngComponentOutlet="report().content" /></div>
    }
  `,
  styles: ':host { display: block; }',
})
export class ReportContent {
  private readonly _injector = inject(Injector);
  readonly report = input.required<AnalyticsReport>();

  protected get figures(): Answer<any, unknown> {
    // The service differs by report, so it is looked up through the injector once the input is
    // known.
    return this._injector.get(this.report().service).report;
  }
}
