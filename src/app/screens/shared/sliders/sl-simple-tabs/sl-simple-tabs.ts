import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { BCarousel } from '../../b-carousel/b-carousel';
import { CarouselSettings } from '../../b-carousel/carousel-settings';

/** Tabs on a phone that only the page around them knows how to open. */
@Component({
  selector: 'sl-simple-tabs',
  imports: [BCarousel, I18nPipe],
  template: `
    <b-carousel
      [items]="list()"
      [settings]="settings"
      [index]="index()"
      (afterChange)="onChange.emit({ tab: list()[$event] })"
    >
      <ng-template let-tab>{{ $any(tab).name | i18n }}</ng-template>
    </b-carousel>
  `,
  styleUrl: '../tab-strip.scss',
})
export class SlSimpleTabs<T extends { name: string }> {
  readonly list = input.required<T[]>();
  /** The tab to show. */
  readonly index = input<number>();
  readonly onChange = output<{ tab: T }>();
  protected readonly settings: CarouselSettings = { sideStrip: 100, hasDots: true };
}
