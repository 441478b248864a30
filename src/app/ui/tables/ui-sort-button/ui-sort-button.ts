import { Component, input, output } from '@angular/core';
import { SortDirection } from '../sort-rows';
import { SortableItems } from '../use-sortable-items';

/** A column's head that sorts: `<th uiSortButton="name" [sorts]="rows">`, with rows from `useSortableItems`. */
@Component({
  selector: 'th[uiSortButton]',
  template: `
    <button type="button" (click)="sorts().requestSort(uiSortButton()); sort.emit()">
      <ng-content />
      <svg viewBox="0 0 10 16" aria-hidden="true">
        <path class="_asc" d="M1 6l4-4 4 4" />
        <path class="_desc" d="M1 10l4 4 4-4" />
      </svg>
    </button>
  `,
  styleUrl: './ui-sort-button.scss',
  host: { '[class]': "direction ? '_' + direction : ''", '[attr.aria-sort]': 'ariaSort' },
})
export class UiSortButton {
  /** The column's key. */
  readonly uiSortButton = input.required<string>();
  readonly sorts = input.required<SortableItems<unknown>>();
  /** The rows have been sorted anew: a list that grows starts again. */
  readonly sort = output<void>();

  protected get direction(): SortDirection | undefined {
    return this.sorts().getDirection(this.uiSortButton());
  }

  protected get ariaSort(): string {
    return this.direction ? `${this.direction}ending` : 'none';
  }
}
