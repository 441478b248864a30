/*
 * Keeps a strip of tabs and the router's current state in step. A swipe ends in `onChange`, which
 * goes to the state of that tab, and every successful transition runs `_follow`, which sets the
 * strip's index from the state that is now open.
 */
import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { StateService, TransitionService, UIRouterGlobals } from '@uirouter/angular';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { TabMenuItem } from '../../../../ui/forms/b-tabs-nav/b-tabs-nav';
import { NavigationService } from '../../../services/navigation-service';
import { BCarousel } from '../../b-carousel/b-carousel';
import { CarouselSettings } from '../../b-carousel/carousel-settings';

/** The tabs of a page's sub-pages on a phone, one at a time. */
@Component({
  selector: 'sl-tabs-nav',
  imports: [BCarousel, I18nPipe],
  template: `
    <b-carousel [items]="menu()" [settings]="settings" [index]="index" (afterChange)="onChange(menu()[$event])">
      <ng-template let-tab>{{ $any(tab).name | i18n }}</ng-template>
    </b-carousel>
  `,
  styleUrl: '../tab-strip.scss',
})
export class SlTabsNav implements OnInit {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _stateService = inject(StateService);

  readonly menu = input.required<TabMenuItem[]>();
  protected readonly settings: CarouselSettings = { sideStrip: 50, hasDots: true, isEndless: true };
  protected index = 0;

  constructor() {
    const navigationService = inject(NavigationService);
    const stop = inject(TransitionService).onSuccess({}, () => this._follow());
    // The router keeps the hook until it is taken off, and the tab values live in the service, so
    // both are cleared here.
    inject(DestroyRef).onDestroy(() => {
      stop();
      navigationService.initValues(true);
    });
  }

  /**
   * The first look waits for ngOnInit, since a required input cannot be read in the constructor.
   */
  ngOnInit(): void {
    this._follow();
  }

  protected onChange({ state }: TabMenuItem): void {
    // A report for the state that is already open starts no transition, so a strip that has only
    // followed the address does not navigate again.
    if (state !== this._globals.current.name) void this._stateService.go(state);
  }

  private _follow(): void {
    // Where two tabs share a state, the later one wins: for the states a, b, b with b open the
    // index is 2. With a state of no tab it is -1, which becomes 0, the first tab.
    const index = this.menu().findLastIndex(({ state }) => state === this._globals.current.name);
    this.index = Math.max(index, 0);
  }
}
