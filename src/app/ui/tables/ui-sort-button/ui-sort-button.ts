import { Component, input, output } from '@angular/core';

/** A column's head that sorts: `<th [uiSortButton]="rows.getDirection('name')" (sort)="rows.requestSort('name')">`. */
@Component({
  selector: 'th[uiSortButton]',
  template: `
    <button type="button" (click)="sort.emit()">
      <ng-content />
      <svg viewBox="0 0 10 16" aria-hidden="true">
        <path class="_asc" d="M1 6l4-4 4 4" />
        <path class="_desc" d="M1 10l4 4 4-4" />
      </svg>
    </button>
  `,
  styleUrl: './ui-sort-button.scss',
  host: { '[class]': "uiSortButton() ? '_' + uiSortButton() : ''", '[attr.aria-sort]': 'ariaSort' },
})
export class UiSortButton {
  /** The direction in which the column is sorted now, if it is. */
  readonly uiSortButton = input.required<'asc' | 'desc' | '' | undefined>();
  readonly sort = output<void>();

  protected get ariaSort(): string {
    const direction = this.uiSortButton();
    return direction ? `${direction}ending` : 'none';
  }
}
