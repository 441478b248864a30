import { Injectable } from '@angular/core';
import { Comparator, compareDates, compareNumbers } from './comparators';
import { sortRows } from './sort-rows';

/** Sorts a list once. A table whose heads sort it has `useSortableItems`. */
@Injectable({ providedIn: 'root' })
export class SortDataService {
  readonly compareNumbers = compareNumbers;
  readonly compareDates = compareDates;

  /** `reverse` holds the direction of each first key and is turned round for the next call. */
  sortBy<T>(list: T[], keys: string[], reverse: Record<string, boolean>, compare?: Comparator): T[] {
    const steps = keys.map((key) => ({ value: (row: T) => row[key as keyof T], compare }));
    const sorted = sortRows(list, steps, reverse[keys[0]] ? 'desc' : 'asc');
    reverse[keys[0]] = !reverse[keys[0]];
    return sorted;
  }
}
