/*
 * Draws a table of names with one figure each, for any kind of entry that may carry a name. The
 * parent gives the entries, the heading and the function that words the figure. An empty list
 * shows the empty state in place of a table with no rows.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';

/** Colleagues with one figure each, in the school's order: those who call, or those who respond. */
@Component({
  selector: 't-callout-counts',
  imports: [I18nPipe, UiEmpty, UiTable],
  template: `
    @if (data().length) {
      <ui-table>
        <table>
          <thead>
            <tr>
              <th scope="col">{{ 'STUDENT_ACCOUNT_DETAILS.NAME' | i18n }}</th>
              <th scope="col" class="_number _fit">{{ heading() | i18n }}</th>
            </tr>
          </thead>
          <tbody>
            @for (entry of data().slice(0, limit()); track $index) {
              <tr>
                <td><bdi>{{ entry.name }}</bdi></td>
                <td class="_number"><bdi>{{ countOf()(entry) }}</bdi></td>
              </tr>
            }
          </tbody>
        </table>
      </ui-table>
    } @else {
      <ui-empty />
    }
  `,
})
export class TCalloutCounts<T extends { name?: string }> {
  readonly data = input.required<T[]>();
  /**
   * Slicing up to Infinity takes the whole list, so a parent that sets no limit gets every row.
   */
  readonly limit = input(Infinity);
  /** The translation key over the figures. */
  readonly heading = input.required<string>();
  /**
   * Called with the entry alone, so a function given here must not count on a this of its own.
   */
  readonly countOf = input.required<(entry: T) => string>();
}
