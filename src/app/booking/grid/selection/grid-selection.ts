import { GridHost } from '../grid-host';
import { Box, TableData } from '../model/table-data';
import { StblTooltip } from '../view/stbl-tooltip';
import { belongsToTarget, isOneOf } from './keybind';
import { Press } from './pointer-input';
import { ActiveTarget, selectionPayload, tooltipContent } from './selection';
import { SelectionBox } from './selection-box';
import { getFreePart, getXBounds } from './selection-geometry';

interface Surroundings {
  data: () => TableData;
  accepts: (press: Press) => boolean;
  /** Puts the focus back into the table. */
  refocus: () => void;
}

/** The one selection of a grid: its box, its tooltip, its keys, and what it asks of the host. */
export class GridSelection {
  private readonly _box: SelectionBox;
  private readonly _tooltip: StblTooltip;
  private _target?: ActiveTarget;
  private _frame = 0;

  constructor(
    private readonly _host: GridHost,
    private readonly _around: Surroundings,
    signal: AbortSignal,
  ) {
    const { root, wrapper, config, isTouch, translate } = _host;
    const hooks = { onUpdate: () => this._describe(), onGrab: _around.refocus, accepts: _around.accepts };
    this._box = new SelectionBox(wrapper, config, isTouch, signal, hooks);
    this._tooltip = new StblTooltip(config, translate, (choice) => this._choose(choice));
    wrapper.append(this._box.element, this._tooltip.panel);

    // Before anybody else hears the key: the Escape that closes a dialog is not meant for the selection under it.
    document.addEventListener('keydown', (event) => this._onKey(event), { signal, capture: true });
    root.addEventListener('scroll', () => this.reposition(), { signal, passive: true });
  }

  get target(): ActiveTarget | undefined {
    return this._target;
  }

  get isDragging(): boolean {
    return this._box.isDragging;
  }

  /** Selects the step of a time slot that lies at `x`; with a press, the selection then follows it. */
  selectTime(target: ActiveTarget, x: number, press?: Press): void {
    const { config, model } = this._around.data();
    const cell = this._boxOf(target);
    const step = config.timeStepWidth;
    const into = Math.max(0, Math.min(x - cell.left, cell.width - 1));
    const box = { ...cell, left: cell.left + Math.floor(into / step) * step, width: step };
    this._box.begin(box, getXBounds(model?.cells ?? [], target.resource.reservations, box));
    this._take(target);
    if (press) this._box.drag(press, x);
  }

  /** Selects a booking, or what is free of a period at `x`. */
  select(target: ActiveTarget, x: number): void {
    this._box.cover(this._boxOf(target, x));
    this._take(target);
    target.element.classList.add('_selected');
  }

  /** Asks the host for something without a selection. */
  ask(choice: 'reserve' | 'move' | 'delete', target: ActiveTarget, x: number): void {
    this._send(choice, target, this._boxOf(target, x));
  }

  clear(): void {
    if (this._tooltip.panel.contains(document.activeElement)) this._around.refocus();
    this._setTarget(undefined);
    this._box.reset();
    this._tooltip.hide();
  }

  reposition(): void {
    if (!this._target || this._frame) return;
    this._frame = requestAnimationFrame(() => {
      this._frame = 0;
      this._place();
    });
  }

  private _boxOf(target: ActiveTarget, x = 0): Box {
    const { left, width, height } = target.kind === 'reservation' ? target.reservation : target.cell;
    const free = target.kind === 'period' && getFreePart(target.cell, target.resource.reservations, x);
    return { left, width, ...free, height, top: target.element.closest<HTMLElement>('._row')!.offsetTop };
  }

  private _take(target: ActiveTarget): void {
    this._setTarget(target);
    this._describe();
  }

  private _setTarget(target: ActiveTarget | undefined): void {
    this._target?.element.classList.remove('_selected');
    this._target?.element.closest('._row')?.classList.remove('_has-selection');
    this._target = target;
    target?.element.closest('._row')?.classList.add('_has-selection');
  }

  private _describe(): void {
    if (!this._target) return;
    this._tooltip.show(tooltipContent(this._target, this._box.box, this._around.data(), this._host.config));
    this._place();
  }

  private _place(): void {
    this._tooltip.placeBeside(this._box.element, this._host.root, this._host.wrapper);
  }

  private _choose(choice: 'reserve' | 'move' | 'delete' | 'close'): void {
    const target = this._target;
    if (choice === 'close' || !target) return this.clear();
    // A key may be pressed while the mouse is down; the box must stay what the form shows.
    this._box.endDrag();
    // The dialog gives the focus back to where it was, and the tooltip will have gone by then.
    if (this._tooltip.panel.contains(document.activeElement)) this._around.refocus();
    this._send(choice, target, this._box.box, () => this._target === target && this.clear());
  }

  private _send(choice: 'reserve' | 'move' | 'delete', target: ActiveTarget, box: Box, end?: () => void): void {
    const { send, config } = this._host;
    if (target.kind === 'reservation') {
      const { reservation } = target;
      const done = () => end?.();
      if (choice === 'move') send({ type: 'moveReservation', payload: { reservation, onMoveSuccess: done } });
      if (choice === 'delete') send({ type: 'deleteReservation', payload: { reservation, onDeleteSuccess: done } });
    } else if (choice === 'reserve') {
      const payload = selectionPayload(target, box, this._around.data(), config);
      if (payload) send({ type: 'createReservation', payload: { ...payload, ...(end && { onSuccessCallback: end }) } });
    }
  }

  private _onKey(event: KeyboardEvent): void {
    const offered = this._tooltip.content;
    if (!offered || event.repeat || this._host.hasDialog() || belongsToTarget(event)) return;
    const { submit, cancel, delete: remove } = this._host.config.keymap;
    const choice =
      (isOneOf(event, cancel) && 'close') ||
      (offered.canReserve && isOneOf(event, submit) && 'reserve') ||
      (offered.canDelete && isOneOf(event, this._host.isMac ? remove.mac : remove.win) && 'delete');
    if (!choice) return;
    event.preventDefault();
    this._choose(choice);
  }
}
