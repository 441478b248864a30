import { SortDirection, SortStep, sortRows } from './sort-rows';

/** How a column sorts; unsaid, by the field that its key names, in the natural order. */
export interface SortColumn<T> extends Partial<SortStep<T>> {
  /** The keys of the columns or fields that break its ties. */
  thenBy?: string[];
}

/** How a table is sorted. Kept in a service, it outlives the table; tables that share `reverse` share their turns. */
export interface SortState {
  key?: string;
  direction?: SortDirection;
  /** True for a column whose next press sorts it downwards. */
  reverse: Record<string, boolean>;
}

export interface SortConfig<T> {
  /** The first order, which counts as a press on its column. Without one the rows stand as they came. */
  key?: string;
  direction?: SortDirection;
  /** By their keys; a function where the school decides on the columns. */
  columns?: Record<string, SortColumn<T>> | ((key: string) => SortColumn<T>);
  /** A column pressed after another always starts upwards, instead of going on from where it was left. */
  startsAfresh?: boolean;
  state?: SortState;
  /** For an owner whose own list is to take the order of each press. */
  onSort?: (items: T[]) => void;
}

export interface SortableItems<T> {
  /** A sorted copy. Rows keep their places while their values change; other rows are sorted as the last ones were. */
  readonly items: T[];
  readonly state: SortState;
  /** Sorts by a column, each time the other way round. */
  requestSort(key: string): void;
  getDirection(key: string): SortDirection | undefined;
}

/** The rows of a table whose heads are `uiSortButton`s; `getItems` is asked again at each redraw. */
export function useSortableItems<T>(
  getItems: () => readonly T[] | null | undefined,
  { columns = {}, state = { reverse: {} }, startsAfresh, onSort, ...first }: SortConfig<NoInfer<T>> = {},
): SortableItems<T> {
  let source: readonly T[] = [];
  let sorted: T[] = [];
  let sortedBy = '';

  const columnOf = (key: string) => (typeof columns === 'function' ? columns(key) : (columns[key] ?? {}));
  const stepOf = (key: string): SortStep<T> => ({ value: (row) => row[key as keyof T], ...columnOf(key) });

  function turnTo(key: string, direction: SortDirection = state.reverse[key] ? 'desc' : 'asc'): void {
    if (startsAfresh && state.key) state.reverse[state.key] = false;
    Object.assign(state, { key, direction });
    state.reverse[key] = direction === 'asc';
  }

  function read(): T[] {
    const items = getItems() ?? [];
    const { key, direction = 'asc' } = state;
    const order = `${direction} ${key}`;
    const isSame = items.length === source.length && items.every((item, index) => item === source[index]);
    if (isSame && order === sortedBy) return sorted;
    if (!isSame) source = sorted = [...items];
    if (key) sorted = sortRows(sorted, [key, ...(columnOf(key).thenBy ?? [])].map(stepOf), direction);
    sortedBy = order;
    return sorted;
  }

  if (first.key && !state.key) turnTo(first.key, first.direction);

  return {
    state,
    get items() {
      return read();
    },
    requestSort(key) {
      turnTo(key);
      onSort?.([...read()]);
    },
    getDirection: (key) => (state.key === key ? state.direction : undefined),
  };
}

/** The next rows stand as they come, and every column starts upwards again. */
export function forgetOrder(state: SortState): void {
  Object.assign(state, { key: undefined, direction: undefined, reverse: {} });
}
