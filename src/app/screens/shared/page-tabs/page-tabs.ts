/*
 * Ties a set of tabs to the router's address and leaves the drawing to OwnTabs. A chosen tab goes
 * through `open` to NavigationService; the mark itself moves only in `_follow`, which asks that
 * service for the place again after every successful transition and whenever an input changes. A
 * move that starts elsewhere, such as the way back, is therefore followed in the same way.
 */
import { Component, DestroyRef, OnChanges, computed, inject, input } from '@angular/core';
import { TransitionService } from '@uirouter/angular';
import { Latest } from '../../../core/flow/latest';
import { DeviceService } from '../../../ui/layout/device-service';
import { NavigationService, TabItem, TabMenuItem } from '../../services/navigation-service';
import { CarouselSettings } from '../b-carousel/carousel-settings';
import { OwnTabs } from '../own-tabs/own-tabs';

/** A page's tabs that have an address: values of its `page` parameter, or pages of their own. */
@Component({
  selector: 'page-tabs, b-navigation, sl-navigation, b-tabs-nav, sl-tabs-nav',
  imports: [OwnTabs],
  template: `
    <own-tabs
      [list]="tabs()"
      [index]="shown"
      [asked]="opening.isRunning ? asked : null"
      [config]="strip"
      (onChange)="open($event.tab)"
    />
  `,
  styles: ':host { display: block; }',
})
export class PageTabs implements OnChanges {
  private readonly _deviceService = inject(DeviceService);
  private readonly _navigationService = inject(NavigationService);

  readonly menu = input.required<readonly (TabItem | TabMenuItem)[]>();
  /** Each tab's `page` names a page of its own. */
  readonly params = input(false);
  /** No tab is marked. */
  readonly inactive = input(false);

  /**
   * Both shapes become a TabItem: { name: 'A', state: 'x.y' } turns into { name: 'A', params: {
   * page: 'x.y' } }, and a tab without `state` stays the same object.
   */
  protected readonly tabs = computed(() =>
    this.menu().map((tab): TabItem => ('state' in tab ? { name: tab.name, params: { page: tab.state } } : tab)),
  );
  /**
   * One tab with a `state` is enough for the whole menu to be opened and matched as pages of their
   * own.
   */
  private readonly _hasStates = computed(() => this.params() || this.menu().some((tab) => 'state' in tab));
  protected readonly strip: CarouselSettings = { sideStrip: 50, hasDots: true, isEndless: true };
  protected readonly opening = new Latest();
  /**
   * Counts only while `opening` runs; otherwise the template passes null and OwnTabs stands at
   * `shown`.
   */
  protected asked = 0;
  protected shown = 0;

  constructor() {
    const stop = inject(TransitionService).onSuccess({}, () => this._follow());
    // The hook is registered with the router and would go on calling `_follow` after the component
    // has gone.
    inject(DestroyRef).onDestroy(() => {
      stop();
      this._navigationService.initValues(true);
    });
  }

  ngOnChanges(): void {
    this._follow();
  }

  protected open(tab: TabItem): void {
    // Found by identity, which works because OwnTabs emits the very object it got from `tabs()`.
    this.asked = this.tabs().indexOf(tab);
    if (!this._deviceService.isMobileScreen()) this._navigationService.clickedTab = tab.params.page;
    void this.opening.run(() => this._navigationService.openTab(tab.params, this._hasStates()));
  }

  private _follow(): void {
    // With -1 OwnTabs marks nothing, and draws its row of buttons even on a phone.
    this.shown = this.inactive() ? -1 : this._navigationService.followAddress(this.tabs(), this._hasStates());
  }
}
