import { Component, ElementRef, inject, input, output } from '@angular/core';
import { SortDirection } from '../sort-rows';
import { SortableItems } from '../use-sortable-items';
import { SortArrows } from './sort-arrows';

/** A column's head that sorts: `<th uiSortButton="name" [sorts]="rows">`, with rows from `useSortableItems`. */
@Component({
  selector: 'th[uiSortButton]',
  imports: [SortArrows],
  template: ` <button type="button" (click)="press()"><ng-content /><sort-arrows [direction]="direction" /></button> `,
  styleUrl: './ui-sort-button.scss',
  host: { '[class]': "direction ? '_' + direction : ''", '[attr.aria-sort]': 'ariaSort' },
})
export class UiSortButton {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The column's key. */
  readonly uiSortButton = input.required<string>();
  readonly sorts = input.required<SortableItems<unknown>>();
  /** The rows have been sorted anew: a list that grows starts again. */
  readonly sort = output<void>();

  get title(): string {
    return this._element.textContent.trim();
  }

  get direction(): SortDirection | undefined {
    return this.sorts().getDirection(this.uiSortButton());
  }

  protected get ariaSort(): string {
    return this.direction ? `${this.direction}ending` : 'none';
  }

  press(): void {
    this.sorts().requestSort(this.uiSortButton());
    this.sort.emit();
  }
}
