import { Component, inject } from '@angular/core';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { PrChildSelector } from '../../../people/shared/pr-child-selector/pr-child-selector';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { ColorService } from '../../../ui/charts/color-service';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { BBehaviour } from '../b-behaviour/b-behaviour';

/** The page around the search, the record form and a learner's records, also within a learner's pages. */
@Component({
  selector: 'behaviour',
  imports: [BBehaviour, PageFrame, PrChildSelector, UiPageContainer],
  template: `
    <page-frame>
      @if (step !== 'single') {
        <pr-child-selector />
      }
      <!-- A summary has a sheet of its own, below its tabs. -->
      <ui-page-container [class.sheet]="step !== 'summary'"><b-behaviour [class]="'_' + step" /></ui-page-container>
    </page-frame>
  `,
})
export class Behaviour {
  private readonly _routeClassService = inject(RouteClassService);

  constructor() {
    inject(ColorService).clear();
  }

  /** The first word of the sub-page's name: search, select, points, summary or single. */
  protected get step(): string {
    return this._routeClassService.fullStateName.split('.').at(-1)!.split('-')[0];
  }
}
