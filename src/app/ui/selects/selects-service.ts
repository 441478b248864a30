import { Injectable } from '@angular/core';

/** How many choices a paged select shows now. */
export interface SelectState {
  currentItems: number;
}

/** The paging of all selects of one screen; each has its state under a key of its own. */
export interface InfiniteScrollSettings {
  defaultItemsCount: number;
  numToAdd: number;
  selects: Record<string, SelectState>;
}

/** Pages long lists of choices: a few when the select opens, more whenever its list is scrolled to the end. */
@Injectable({ providedIn: 'root' })
export class SelectsService {
  getInfiniteScrollSettings(defaultItemsCount = 12, numToAdd = 7): InfiniteScrollSettings {
    return { defaultItemsCount, numToAdd, selects: {} };
  }

  generateHash(selects: InfiniteScrollSettings['selects']): string {
    let key: string;
    do key = String(Math.floor(Math.random() * 1_000_000));
    while (Object.hasOwn(selects, key));
    return key;
  }

  setItemsNumber(settings: InfiniteScrollSettings, key: string): void {
    settings.selects[key] = { currentItems: settings.defaultItemsCount };
  }

  handleSelectToggling(key: string, settings: InfiniteScrollSettings): void {
    settings.selects[key].currentItems = settings.defaultItemsCount;
  }

  addNewItemsToSelect(select: SelectState, numToAdd: number): void {
    select.currentItems += numToAdd;
  }
}
