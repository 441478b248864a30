/*
 * Works the heads of a table from outside: a choice in the field or a press on the button calls
 * `press()` of a head, which sorts the rows and tells its listeners as if the head itself had been
 * pressed. The field keeps no order of its own but reads it back from the heads.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SortArrows } from '../ui-sort-button/sort-arrows';
import { UiSortButton } from '../ui-sort-button/ui-sort-button';

/** Sorts cards, which have no heads to press: one field for the column, and a button that turns the order round. */
@Component({
  selector: 'sort-field',
  imports: [I18nPipe, SortArrows],
  template: `
    @let sorted = sortedBy;
    <label>
      {{ 'COMMON.SORT_BY' | i18n }}
      <select class="select _quiet" (change)="heads()[$any($event.target).selectedIndex - 1].press()">
        <option hidden [selected]="!sorted">{{ 'ACTION_WORD.SELECT' | i18n }}</option>
        @for (head of heads(); track head) {
          <option [selected]="head === sorted">{{ head.title }}</option>
        }
      </select>
    </label>
    @if (sorted) {
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="'COMMON.REVERSE_ORDER' | i18n"
        (click)="sorted.press()"
      >
        <sort-arrows [direction]="sorted.direction" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      margin-block-end: var(--s2);
    }

    label {
      min-inline-size: 0;
      color: var(--ink-soft);
      font-size: var(--t-small);
    }

    select {
      max-inline-size: 100%;
      padding-inline-start: var(--s1);
    }
  `,
})
export class SortField {
  /**
   * In the order of the options. The hidden option has index 0, so choosing the second head gives
   * index 2 and presses `heads()[1]`.
   */
  readonly heads = input.required<readonly UiSortButton[]>();

  /**
   * The first head with a direction. Undefined when the rows are unsorted or sorted by a key that
   * has no head here; then the hidden option is selected and there is no button to turn the order.
   */
  protected get sortedBy(): UiSortButton | undefined {
    return this.heads().find(({ direction }) => direction);
  }
}
