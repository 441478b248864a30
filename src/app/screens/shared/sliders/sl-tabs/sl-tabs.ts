/*
 * Picks one of two lists by the name of the open state and shows it in a carousel. While loading,
 * a placeholder stands in its place, and with an empty list nothing is drawn.
 */
import { Component, inject, input } from '@angular/core';
import { RouteClassService } from '../../../../core/routing/route-class-service';
import { BCarousel } from '../../b-carousel/b-carousel';
import { CarouselSettings } from '../../b-carousel/carousel-settings';

interface Named {
  name: string;
}

/** The days of a timetable, or the parts of a behaviour summary, on a phone; the page settles how the strip moves. */
@Component({
  selector: 'sl-tabs',
  imports: [BCarousel],
  template: `
    @if (isLoading()) {
      <div class="sl-tabs__waiting" aria-hidden="true"></div>
    } @else if (entries.length) {
      <b-carousel [items]="entries" [settings]="config()">
        <ng-template let-entry>{{ $any(entry).name }}</ng-template>
      </b-carousel>
    }
  `,
  styleUrls: ['../tab-strip.scss', './sl-tabs.scss'],
})
export class SlTabs {
  private readonly _routeClassService = inject(RouteClassService);

  readonly config = input.required<CarouselSettings>();
  readonly days = input<Named[]>([]);
  readonly items = input<Named[]>([]);
  readonly isLoading = input(false);

  /**
   * The name need only contain this text, so states nested below the timetable list count as well.
   */
  protected get isTimetablePage(): boolean {
    return this._routeClassService.fullStateName.includes('timetable.list');
  }

  protected get isSummaryBehaviourPointsPage(): boolean {
    return this._routeClassService.fullStateName.includes('behaviour.summary-behaviour-points');
  }

  /**
   * The page decides, not which input is filled: on any other page the result is empty even if
   * `days` or `items` has entries.
   */
  protected get entries(): Named[] {
    if (this.isTimetablePage) return this.days();
    return this.isSummaryBehaviourPointsPage ? this.items() : NONE;
  }
}

/**
 * One shared array, so that the getter returns the same reference at each check. It may stand
 * below the class because it is read only when the getter runs.
 */
const NONE: Named[] = [];
