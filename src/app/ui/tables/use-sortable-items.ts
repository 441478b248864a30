/** How a column's values compare: as they are, as numbers, or as words without regard to case. */
export type SortType = 'default' | 'number' | 'string';

export interface SortConfig<T> {
  key: keyof T;
  direction: 'asc' | 'desc';
  type?: SortType;
}

export interface SortableItems<T> {
  /** A sorted copy; rows keep their places while their values change. */
  readonly items: T[];
  /** Sorts by another column from its least value on, and turns the same one round. */
  requestSort(key: keyof T, type?: SortType): void;
  getDirection(key: keyof T): 'asc' | 'desc' | undefined;
}

/** Sorts the rows of a table for `uiSortButton`; `getItems` is asked again at each redraw. */
export function useSortableItems<T>(getItems: () => T[], initial: SortConfig<T>): SortableItems<T> {
  let config = initial;
  let source: T[] = [];
  let sorted: T[] | null = null;

  return {
    get items() {
      const items = getItems();
      const isSame = items.length === source.length && items.every((item, index) => item === source[index]);
      if (!isSame) {
        source = [...items];
        sorted = null;
      }
      return (sorted ??= sortItems(source, config));
    },
    requestSort(key, type) {
      const isTurned = config.key === key && config.direction === 'asc';
      config = { key, type, direction: isTurned ? 'desc' : 'asc' };
      sorted = null;
    },
    getDirection: (key) => (config.key === key ? config.direction : undefined),
  };
}

function sortItems<T>(items: T[], { key, direction, type = 'default' }: SortConfig<T>): T[] {
  const sign = direction === 'asc' ? 1 : -1;
  const rows = items.map((item) => ({ item, value: comparable(item[key], type) }));
  rows.sort((a, b) => sign * (Number(a.value > b.value) - Number(a.value < b.value)));
  return rows.map(({ item }) => item);
}

function comparable(value: unknown, type: SortType): any {
  if (type === 'number') return Number(value);
  return type === 'string' ? String(value ?? '').toLowerCase() : (value ?? '');
}
