import { Component, input } from '@angular/core';
import { BCarousel } from '../../b-carousel/b-carousel';
import { CarouselSettings } from '../../b-carousel/carousel-settings';

/** The tabs of the assessment grids on a phone; the page settles how the strip moves. */
@Component({
  selector: 'sl-assessments',
  imports: [BCarousel],
  template: `
    <b-carousel [items]="menu()" [settings]="config()">
      <ng-template let-text>{{ text }}</ng-template>
    </b-carousel>
  `,
  styleUrl: '../tab-strip.scss',
})
export class SlAssessments {
  readonly menu = input.required<string[]>();
  readonly config = input.required<CarouselSettings>();
}
