import { Comparator, naturalOrder } from './comparators';

export type SortDirection = 'asc' | 'desc';

/** One thing to sort by. */
export interface SortStep<T> {
  value: (row: T) => unknown;
  compare?: Comparator;
}

/** A sorted copy: the first step decides, the next ones break ties, and rows that are still equal keep their order. */
export function sortRows<T>(rows: readonly T[], steps: SortStep<T>[], direction: SortDirection): T[] {
  const sign = direction === 'asc' ? 1 : -1;
  return rows
    .map((row) => ({ row, values: steps.map(({ value }) => ({ value: value(row) })) }))
    .sort((a, b) => {
      for (let step = 0; step < steps.length; step++) {
        const order = (steps[step].compare ?? naturalOrder)(a.values[step], b.values[step]);
        if (order) return order * sign;
      }
      return 0;
    })
    .map(({ row }) => row);
}
