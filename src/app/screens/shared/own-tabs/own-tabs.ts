import { Component, computed, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PageTitle } from '../../../core/routing/page-title';
import { DeviceService } from '../../../ui/layout/device-service';
import { BCarousel } from '../b-carousel/b-carousel';
import { CarouselSettings } from '../b-carousel/carousel-settings';

interface Tab {
  /** A translation key, or a text as it is shown. */
  name: string;
}

/**
 * Tabs that the page around them opens itself. They come directly before the sheet, and stand on its edge; a phone shows
 * one at a time, in a strip to swipe.
 */
@Component({
  selector: 'own-tabs, sl-tabs, sl-simple-tabs',
  imports: [BCarousel, I18nPipe],
  template: `
    @let name = (label() | i18n) || pageTitle.title || null;
    @if (!deviceService.isMobileScreen() || index() < 0) {
      <nav [attr.aria-label]="name">
        @for (tab of tabs(); track $index) {
          @let isShown = $index === index();
          <button
            type="button"
            [class._active]="isShown"
            [attr.aria-current]="isShown ? 'page' : null"
            (click)="onChange.emit({ tab })"
          >
            {{ tab.name | i18n }}
          </button>
        }
      </nav>
    } @else if (isLoading()) {
      <div class="waiting" aria-hidden="true"></div>
    } @else {
      <b-carousel
        role="navigation"
        [attr.aria-label]="name"
        [items]="tabs()"
        [settings]="config()"
        [index]="place()"
        (afterChange)="follow($event)"
      >
        <ng-template let-tab>{{ $any(tab).name | i18n }}</ng-template>
      </b-carousel>
    }
  `,
  styleUrls: ['../sliders/tab-strip.scss', './own-tabs.scss'],
})
export class OwnTabs<T extends Tab> {
  protected readonly deviceService = inject(DeviceService);
  protected readonly pageTitle = inject(PageTitle);

  readonly list = input<readonly T[]>([]);
  /** The list, in a timetable. */
  readonly days = input<readonly T[] | null>();
  /** The list, in a summary. */
  readonly items = input<readonly T[] | null>();
  /** The place of the tab that is shown, or -1. */
  readonly index = input(0);
  /** The place of the one on its way. A strip stands there already, and returns if it does not come. */
  readonly asked = input<number | null>();
  /** Says what the tabs are where the page's title does not. */
  readonly label = input('');
  /** How a strip moves. */
  readonly config = input<CarouselSettings>({ sideStrip: 100, hasDots: true });
  /** The strip is about to get other tabs. */
  readonly isLoading = input(false);
  readonly onChange = output<{ tab: T }>();

  protected readonly tabs = computed(() => this.days() ?? this.items() ?? this.list());
  protected readonly place = computed(() => this.asked() ?? this.index());

  /** A strip also moves when another tab has opened by itself. */
  protected follow(place: number): void {
    if (place !== this.place()) this.onChange.emit({ tab: this.tabs()[place] });
  }
}
