import { Injectable, inject } from '@angular/core';
import { Resettable, RestoreService } from '../../core/session/restore-service';

/** A select as this service knows it; `<b-select>` is one. */
export interface AutocompleteSelect {
  readonly open: boolean;
}

/** Remembers what the person searches of a page look for and have found, so that others can read it back. */
@Injectable({ providedIn: 'root' })
export class AutocompleteService implements Resettable {
  // Three lists in step: what stands at a place belongs to the select at that place.
  $selects: AutocompleteSelect[] = [];
  items: unknown[][] = [];
  searchValues: string[] = [];

  constructor() {
    inject(RestoreService).register('autocompleteService', this);
  }

  initValues(): void {
    this.$selects = [];
    this.items = [];
    this.searchValues = [];
  }

  addSelect(select: AutocompleteSelect): void {
    this.$selects.push(select);
    this.items.push([]);
    this.searchValues.push('');
  }

  removeSelect(select: AutocompleteSelect): void {
    const index = this.$selects.indexOf(select);
    if (index < 0) return;
    for (const list of [this.$selects, this.items, this.searchValues]) list.splice(index, 1);
  }

  addSearchValue(select: AutocompleteSelect, text: string): void {
    const index = this.$selects.indexOf(select);
    if (index >= 0) this.searchValues[index] = text;
  }

  getSearchValue(select: AutocompleteSelect): string | undefined {
    return this.searchValues[this.$selects.indexOf(select)];
  }

  addItems(select: AutocompleteSelect, items: unknown[]): void {
    const index = this.$selects.indexOf(select);
    if (index >= 0) this.items[index] = items;
  }

  /** The matches of a select whose list is open. */
  getItems<T>(select: AutocompleteSelect): T[] | undefined {
    return this.isOpen(select) ? (this.items[this.$selects.indexOf(select)] as T[]) : undefined;
  }

  isOpen(select: AutocompleteSelect): boolean {
    return this.$selects.includes(select) && select.open;
  }
}
