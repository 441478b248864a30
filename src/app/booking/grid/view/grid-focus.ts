import { firstFree, rightOf } from '../model/day-layout';
import { Stretch } from '../model/table-data';
import { stblElementIndexService as index } from './element-index';

interface Stop extends Stretch {
  element: HTMLElement;
}

/** What the arrows visit in a row, from left to right: its name, its bookings, and the cells that these leave free. */
function stopsOf(row: Element): Stop[] {
  const bookings = [...row.querySelectorAll<HTMLElement>('._reservation-item')]
    .map((element) => ({ ...index.reservations.get(element)!, element }))
    .sort((one, other) => one.left - other.left);
  const cells = [...row.querySelectorAll<HTMLElement>('._time-slot, ._period')].flatMap((element) => {
    const cell = index.cells.get(element)!;
    const left = firstFree(cell, bookings);
    const width = rightOf(cell) - left;
    return width > 0 ? [{ element, left, width }] : [];
  });
  const name = { element: row.firstElementChild as HTMLElement, left: 0, width: 0 };
  return [name, ...bookings, ...cells].sort((one, other) => one.left - other.left);
}

/** The grid is one stop for the tab key. The arrows move that stop, and it outlasts a new drawing of the table. */
export class GridFocus {
  private _current?: HTMLElement;
  private _row?: Element;
  /** The time that going up and down keeps to, in pixels. */
  private _left = 0;

  constructor(private readonly _table: HTMLElement) {}

  get current(): HTMLElement | undefined {
    return this._current;
  }

  /** Where in its row the free part of the current cell begins. */
  get left(): number {
    return stopsOf(this._row!).find(({ element }) => element === this._current)?.left ?? this._left;
  }

  /** Makes it the stop, without taking the focus there. */
  setTo(element: HTMLElement): void {
    this._mark(element);
    this._left = (index.cells.get(element) ?? index.reservations.get(element))?.left ?? 0;
  }

  focus(): void {
    this._current?.focus({ preventScroll: true });
  }

  /** After a drawing: a stop that has gone, or is booked now, gives way to what stands in its place. */
  keep(): void {
    const row = this._row?.isConnected ? this._row : this._table.querySelector(':scope > ._row');
    if (!row) return;
    const stops = stopsOf(row);
    if (!stops.some(({ element }) => element === this._current)) this._mark(this._nearest(stops).element);
  }

  /** False for a key that leads nowhere in a grid. */
  move(key: string): boolean {
    if (!this._row) return false;
    const stops = stopsOf(this._row);
    const found = stops.findIndex(({ element }) => element === this._current);
    const at = found < 0 ? stops.indexOf(this._nearest(stops)) : found;
    const along: Record<string, number> = { ArrowLeft: at - 1, ArrowRight: at + 1, Home: 0, End: stops.length - 1 };
    let stop: Stop | undefined;
    if (key in along) {
      stop = stops[along[key]];
      if (stop) this._left = stop.left;
    } else if (key === 'ArrowUp' || key === 'ArrowDown') {
      const row = key === 'ArrowUp' ? this._row.previousElementSibling : this._row.nextElementSibling;
      if (row?.matches('._row')) stop = this._nearest(stopsOf(row));
    } else return false;

    if (stop) {
      this._mark(stop.element).focus({ preventScroll: true });
      // A name is always in view sideways, and asking for it would scroll back to the morning.
      const { scrollLeft } = this._scroller;
      stop.element.scrollIntoView({ block: 'nearest', inline: 'nearest' });
      if (!stop.left) this._scroller.scrollLeft = key in along ? 0 : scrollLeft;
    }
    return true;
  }

  private get _scroller(): HTMLElement {
    return this._table.parentElement!.parentElement!;
  }

  private _nearest(stops: Stop[]): Stop {
    return stops.filter(({ left }) => left <= this._left).at(-1)!;
  }

  private _mark(element: HTMLElement): HTMLElement {
    const old = this._current;
    this._current = element;
    this._row = element.closest('._row')!;
    element.tabIndex = 0;
    if (old === document.activeElement) this.focus();
    if (old !== element) old?.removeAttribute('tabindex');
    return element;
  }
}
