/*
 * Draws two arrows and lets the direction, set as the class of the drawing, thicken one and fade
 * the other. Screen readers skip it, so whoever uses it must tell the order in another way, as
 * `UiSortButton` does with `aria-sort`.
 */
import { Component, input } from '@angular/core';
import { SortDirection } from '../sort-rows';

/** Up and down, with the way that rows are sorted in bold. */
@Component({
  selector: 'sort-arrows',
  template: `
    <svg viewBox="0 0 10 16" aria-hidden="true" [class]="direction()">
      <path class="_asc" d="M1 6l4-4 4 4" />
      <path class="_desc" d="M1 10l4 4 4-4" />
    </svg>
  `,
  styles: `
    :host {
      display: contents;
    }

    svg {
      flex: none;
      inline-size: 0.625rem;
      block-size: 1rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.5;
      stroke-linecap: round;
      stroke-linejoin: round;
    }

    .asc ._desc,
    .desc ._asc {
      opacity: 0.3;
    }

    .asc ._asc,
    .desc ._desc {
      stroke-width: 2.5;
    }
  `,
})
export class SortArrows {
  /**
   * When undefined, no class is set and both arrows look alike.
   */
  readonly direction = input<SortDirection>();
}
