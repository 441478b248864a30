import { Component, DestroyRef, OnChanges, inject, input, viewChild } from '@angular/core';
import { TransitionService, UIRouterGlobals } from '@uirouter/angular';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { isMoving } from '../../../../core/routing/last-move-wins';
import { NavigationService, TabItem } from '../../../services/navigation-service';
import { BCarousel } from '../../b-carousel/b-carousel';
import { CarouselSettings } from '../../b-carousel/carousel-settings';

/** The tabs of a page on a phone, one at a time. */
@Component({
  selector: 'sl-navigation',
  imports: [BCarousel, I18nPipe],
  template: `
    <b-carousel [items]="menu()" [settings]="settings" [index]="index" (afterChange)="onChangeMenuItem(menu()[$event])">
      <ng-template let-tab>{{ $any(tab).name | i18n }}</ng-template>
    </b-carousel>
  `,
  styleUrl: '../tab-strip.scss',
})
export class SlNavigation implements OnChanges {
  private readonly _carousel = viewChild.required(BCarousel);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _navigationService = inject(NavigationService);

  readonly menu = input.required<TabItem[]>();
  /** Each tab is a page of its own. */
  readonly params = input(false);
  protected readonly settings: CarouselSettings = { sideStrip: 50, hasDots: true, isEndless: true };
  protected index = 0;

  constructor() {
    const transitionService = inject(TransitionService);
    const stops = [
      transitionService.onBefore({}, (transition) => {
        if (transition.to().name !== this._globals.current.name) this._navigationService.initValues(true);
      }),
      transitionService.onSuccess({}, () => this._follow()),
    ];
    this._destroyRef.onDestroy(() => stops.forEach((stop) => stop()));
  }

  ngOnChanges(): void {
    this._follow();
  }

  protected async onChangeMenuItem(tab: TabItem): Promise<void> {
    // The strip has also moved when the address had changed first.
    if (tab.params.page === this._navigationService.currentTab) return;
    await this._navigationService.openTab(tab.params, this.params());
    if (this._destroyRef.destroyed || isMoving(this._globals)) return;
    if (tab.params.page === this._navigationService.currentTab) return;
    // Unsaved changes or a failed load have held the page, so the strip returns to its name.
    this._follow();
    this._carousel().moveTo(this.index);
  }

  private _follow(): void {
    this.index = this._navigationService.followAddress(this.menu(), this.params());
  }
}
