import { Injectable } from '@angular/core';
import { readDate } from '../dates/dates';

/** Gets the two values wrapped, each as `value`. */
export type Comparator = (a: { value: any }, b: { value: any }) => number;

const collator = new Intl.Collator(undefined, { numeric: true, sensitivity: 'base' });

/** Sorts the rows of tables by column; each click on the same column turns the order round. */
@Injectable({ providedIn: 'root' })
export class SortDataService {
  /** `reverse` holds the direction of each column and is turned round for the next call. */
  sortBy<T>(list: T[], keys: string[], reverse: Record<string, boolean>, comparator: Comparator = naturalOrder): T[] {
    const sign = reverse[keys[0]] ? -1 : 1;
    const sorted = [...list].sort((a, b) => {
      for (const key of keys) {
        const order = compareBothWays({ value: a[key as keyof T] }, { value: b[key as keyof T] }, comparator);
        if (order) return order * sign;
      }
      return 0;
    });
    reverse[keys[0]] = !reverse[keys[0]];
    return sorted;
  }

  compareNumbers(a: { value: any }, b: { value: any }): number {
    return parseFloat(a.value) < parseFloat(b.value) ? -1 : 1;
  }

  /** Reads dates in the `format` of the record that it is bound to, else as the server writes them. */
  compareDates(this: unknown, a: { value: any }, b: { value: any }): number {
    const pattern = (this as { format?: string } | undefined)?.format ?? 'YYYY-MM-DD';
    const [dateA, dateB] = [readDate(a.value, pattern), readDate(b.value, pattern)];
    if (dateA && dateB) return dateA.isBefore(dateB) ? -1 : 1;

    const [isWordA, isWordB] = [a.value, b.value].map((value) => Number.isNaN(Number(value ?? '')));
    if (isWordA || isWordB) return Number(isWordA) - Number(isWordB);
    return Number(a.value > b.value) - Number(a.value < b.value);
  }
}

/** Some comparators call the first of two equal values the greater one: the next column decides there. */
function compareBothWays(a: { value: any }, b: { value: any }, comparator: Comparator): number {
  const order = comparator(a, b);
  return order > 0 && comparator(b, a) > 0 ? 0 : order;
}

/** Words by the alphabet, numbers by size, what is missing at the end. */
function naturalOrder({ value: a }: { value: any }, { value: b }: { value: any }): number {
  const [isMissingA, isMissingB] = [a, b].map((value) => value == null || value === '');
  if (isMissingA || isMissingB) return Number(isMissingA) - Number(isMissingB);
  if (typeof a === 'string' || typeof b === 'string') return collator.compare(String(a), String(b));
  return Number(a > b) - Number(a < b);
}
