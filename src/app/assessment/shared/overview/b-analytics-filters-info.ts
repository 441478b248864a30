/*
 * Draws label and value pairs as a list under a heading, in the order in which they arrive.
 */
import { Component, input } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { AppliedFilterEntry } from './applied-filters';

/** The filters that made a result. */
@Component({
  selector: 'b-analytics-filters-info',
  imports: [ColonPipe, I18nPipe],
  template: `
    <h3>{{ 'ANALYTICS.FILTER' | i18n }}</h3>
    <ul>
      @for (entry of filtersInfo(); track $index) {
        <li><span>{{ entry.label | colon }} </span><bdi>{{ entry.value }}</bdi></li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s1);
      padding: var(--s4) var(--inset);
      border-block-start: 1px solid var(--rule);
      overflow-wrap: anywhere;
    }

    span {
      color: var(--ink-soft);
    }
  `,
})
export class BAnalyticsFiltersInfo {
  /**
   * The parent must set this, and decides whether to show the component: an empty array would
   * still draw the heading and the border above it.
   */
  readonly filtersInfo = input.required<AppliedFilterEntry[]>();
}
