import { STBL_MODE_KEYS } from './config/static-table-cfg';
import { GridHost } from './grid-host';
import { getOverlaps } from './model/day-layout';
import { TableData } from './model/table-data';
import { GridSelection } from './selection/grid-selection';
import { Press, isFinger, isPrimary, longPress, pointOf, tap, vibrate } from './selection/pointer-input';
import { ActiveTarget } from './selection/selection';
import { GridFocus } from './view/grid-focus';
import { ResourceButtons } from './view/resource-buttons';
import { TableView } from './view/table-view';

/** For so long after a touch, a press of the mouse is the browser's repetition of it. */
const ECHO_MS = 700;

/**
 * The day's grid: draws a table, and turns the mouse, a finger and the keys into selections and actions. It knows no
 * framework, and is to be made and fed outside the zone.
 */
export class SelectableTable {
  private readonly _life = new AbortController();
  private readonly _view: TableView;
  private readonly _focus: GridFocus;
  private readonly _buttons: ResourceButtons;
  private readonly _selection: GridSelection;
  private _data!: TableData;
  private _isLoading = false;
  private _lastTouch = -Infinity;
  /** The selection has asked for a dialog, and the table has not changed since that has closed. */
  private _hasAsked = false;

  constructor(private readonly _host: GridHost) {
    const { root, wrapper, translate, send } = _host;
    const { signal } = this._life;
    this._view = new TableView(wrapper, translate);
    const { table } = this._view;
    this._focus = new GridFocus(table);
    this._buttons = new ResourceButtons(table, translate, send, signal);
    this._selection = new GridSelection(
      {
        ..._host,
        send: (action) => {
          this._hasAsked = true;
          send(action);
        },
      },
      { data: () => this._data, accepts: (press) => this._accepts(press), refocus: () => this._focus.focus() },
      signal,
    );

    const passive = { signal, passive: true };
    table.addEventListener('mousedown', (press) => this._onPress(press), passive);
    table.addEventListener('touchstart', (press) => this._onPress(press), passive);
    wrapper.addEventListener('touchend', ({ timeStamp }) => (this._lastTouch = timeStamp), passive);
    table.addEventListener('keydown', (event) => this._onKey(event), { signal });
    // A touch can be kept from scrolling only by a listener that was there before it began.
    const holdStill = (move: TouchEvent) => this._selection.isDragging && move.cancelable && move.preventDefault();
    wrapper.addEventListener('touchmove', holdStill, { signal, passive: false });

    const resizes = new ResizeObserver(() => this._selection.reposition());
    resizes.observe(root);
    signal.addEventListener('abort', () => resizes.disconnect());
  }

  get hasSelection(): boolean {
    return !!this._selection.target;
  }

  /** Another table ends a selection: its place, its neighbours or its booking may be others now. */
  show(data: TableData): void {
    if (data === this._data) return;
    this._data = data;
    this._selection.clear();
    this._buttons.close();
    const hadFocus = this._view.table.contains(document.activeElement);
    this._view.draw(data);
    this._focus.keep();
    if (hadFocus) this._focus.focus();
    // A new booking is drawn under its dialog, which still has the focus.
    if (this._host.hasDialog()) return;
    // The dialog can't give the focus back to a cell that is booked now, or to a booking that has gone.
    if (this._hasAsked) setTimeout(() => document.activeElement === document.body && this._focus.focus());
    this._hasAsked = false;
  }

  /** While the day is loading nothing can be selected, for what looks free may be taken. */
  setLoading(isLoading: boolean): void {
    this._isLoading = isLoading;
    this._view.table.setAttribute('aria-busy', String(isLoading));
    if (isLoading) this._selection.clear();
  }

  destroy(): void {
    this._selection.clear();
    this._life.abort();
  }

  private _accepts(press: Press): boolean {
    if (this._host.hasDialog()) return false;
    return isFinger(press) ? press.touches.length <= 1 : press.timeStamp - this._lastTouch > ECHO_MS;
  }

  /** With the `x` of a press: of several bookings in one place each press takes the next, for they hide each other. */
  private _targetAt(pressed: Element, x?: number): ActiveTarget | undefined {
    const { selectors, accessors } = this._host.config;
    const element = pressed.closest<HTMLElement>(Object.values(selectors).join());
    const resource = element?.isConnected && accessors.getResourceFromElement(element);
    if (!resource || this._isLoading || this._host.hasDialog()) return undefined;
    const reservation = accessors.getReservationFromElement(element);
    if (reservation) {
      const last = this._selection.target;
      const here = x === undefined ? [] : getOverlaps(resource.reservations, { left: x, width: 0 });
      const at = last?.kind === 'reservation' ? here.indexOf(last.reservation) : -1;
      if (at < 0) return { kind: 'reservation', element, resource, reservation };
      const next = here[(at + 1) % here.length];
      const items = [...element.parentElement!.children] as HTMLElement[];
      const item = items.find((other) => accessors.getReservationFromElement(other) === next)!;
      return { kind: 'reservation', element: item, resource, reservation: next };
    }
    const cell = accessors.getBookableItemFromElement(element);
    if (cell?.kind === 'period') return { kind: 'period', element, resource, cell };
    return cell && this._data.ui.mode !== STBL_MODE_KEYS.PERIOD ? { kind: 'time', element, resource, cell } : undefined;
  }

  private _onPress(press: Press): void {
    if (!isPrimary(press) || !this._accepts(press)) return;
    const { root, wrapper, config, isTouch } = this._host;
    const x = pointOf(press).x - wrapper.getBoundingClientRect().left;
    const pressed = press.target as Element;
    const target = this._targetAt(pressed, x);
    const stop = target?.element ?? pressed.closest<HTMLElement>('._resource');
    if (stop && !isFinger(press)) this._focus.setTo(stop);
    if (!target) return;

    if (!isTouch && !isFinger(press)) return this._act(target, x, press);

    const { longPressMs, tapMaxMs, accidentalMove: threshold } = config.thresholds;
    const act = () => {
      // The table may have been drawn again while the finger was down.
      const now = this._targetAt(pressed, x);
      if (!now) return;
      this._focus.setTo(now.element);
      this._act(now, x, press);
      if (this._selection.target && config.features.enableVibration) vibrate();
    };
    if (target.kind === 'time') longPress(press, { ms: longPressMs, threshold }, this._life.signal, act);
    else tap(press, { ms: tapMaxMs, threshold }, root, this._life.signal, act);
  }

  private _act(target: ActiveTarget, x: number, press?: Press): void {
    if (target.kind === 'time') return this._selection.selectTime(target, x, press);
    const { reservation, period } = this._host.config.interactions;
    const { clickBehavior, clickBehaviorResolver } = target.kind === 'reservation' ? reservation : period;
    if ((clickBehaviorResolver?.(this._data.ui.showTooltip) ?? clickBehavior) === 'select') {
      return this._selection.select(target, x);
    }

    this._selection.clear();
    const action =
      target.kind === 'reservation'
        ? reservation.primaryActionResolver(target.element, target.reservation)
        : period.primaryActionResolver(target.element, target.cell);
    if (action) this._selection.ask(action, target, x);
    else if (target.kind === 'reservation') this._selection.select(target, x);
  }

  private _onKey(event: KeyboardEvent): void {
    if (this._host.hasDialog()) return;
    if (event.key === 'Escape') this._buttons.close();
    const stop = this._focus.current;
    if (event.target !== stop || event.defaultPrevented || event.altKey || event.metaKey) return;

    if (event.key === 'Enter') {
      event.preventDefault();
      if (event.repeat) return;
      const target = this._targetAt(stop);
      if (target) this._act(target, this._focus.left);
      else if (stop.matches('._resource')) this._buttons.toggle(stop);
    } else if (this._focus.move(event.key)) {
      event.preventDefault();
      // Else the next Enter would reserve what the focus has left behind.
      this._selection.clear();
      this._buttons.close();
    }
  }
}
