import { GridConfig } from '../config/grid-config';
import { Box } from '../model/table-data';
import { element, setBox } from '../view/dom';
import { Press, follow, isFinger, isPrimary, pointOf } from './pointer-input';
import { Pull, pulledTo } from './selection-geometry';

interface Hooks {
  /** The box has been drawn in another size. */
  onUpdate: () => void;
  /** A handle has been pressed with the mouse. */
  onGrab: () => void;
  /** False for a press that only repeats a finger's. */
  accepts: (press: Press) => boolean;
}

/** The box that shows what is selected. One that was drawn over free time follows the pointer, and has two handles. */
export class SelectionBox {
  readonly element: HTMLElement;
  private readonly _handles: HTMLElement[];
  private _limits?: Pick<Pull, 'bounds' | 'step'>;
  private _endDrag?: () => void;
  private _frame = 0;
  /** From the wrapper's corner. */
  box: Box = { left: 0, top: 0, width: 0, height: 0 };

  constructor(
    private readonly _wrapper: HTMLElement,
    private readonly _config: GridConfig,
    isTouch: boolean,
    private readonly _life: AbortSignal,
    private readonly _hooks: Hooks,
  ) {
    this.element = element(`${_config.classPrefix}selection`);
    this.element.classList.toggle('_with-drag-handlers', isTouch);
    this._handles = [this._handle('_left'), this._handle('_right')];
  }

  get isDragging(): boolean {
    return !!this._endDrag;
  }

  /** Over a period or a booking. */
  cover(box: Box): void {
    this._show(box);
    this.element.classList.add('_editing');
  }

  /** Over free time, which reaches as far as `bounds`. */
  begin(box: Box, bounds: [number, number]): void {
    this._show(box);
    this._limits = { bounds, step: box.width };
    this.element.append(...this._handles);
  }

  /** Lets the edge on the pointer's side of `anchor` follow it, until it is let go. */
  drag(press: Press, anchor: number, isResizing = false): void {
    const pull = { ...this._limits!, anchor, snapToStep: this._config.features.snapToStep };
    // The grid may have moved since the selection was made, and may be scrolled during the drag.
    let wrapperLeft = 0;
    const measure = () => {
      wrapperLeft = this._wrapper.getBoundingClientRect().left;
      this._wrapper.style.setProperty('--scrolled', `${this._wrapper.parentElement!.scrollLeft}px`);
    };
    measure();
    let lastX = Infinity;

    const onMove = (event: Press) => {
      const { x } = pointOf(event);
      if (Math.abs(x - lastX) < this._config.thresholds.cursorMove) return;
      lastX = x;
      const pulled = pulledTo(x - wrapperLeft, this.box, pull);
      if (pulled.left === this.box.left && pulled.width === this.box.width) return;
      this.box = { ...this.box, ...pulled };
      this._frame ||= requestAnimationFrame(() => this._paint());
    };
    const onRelease = (event: Press) => {
      if (event.type === 'touchend' && event.cancelable) event.preventDefault();
    };
    const { signal, stop } = follow(press, this._life, { onMove, onRelease });
    document.addEventListener('scroll', measure, { signal, passive: true, capture: true });
    this._wrapper.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });

    this._endDrag = stop;
    this.element.classList.add('_dragging', ...(isResizing ? ['_resizing'] : []));
    this._wrapper.classList.add('_pulling');
    signal.addEventListener('abort', () => {
      this._wrapper.classList.remove('_pulling');
      this._endDrag = undefined;
      this.element.classList.remove('_dragging', '_resizing');
    });
  }

  endDrag(): void {
    this._endDrag?.();
  }

  reset(): void {
    this.endDrag();
    cancelAnimationFrame(this._frame);
    this._frame = 0;
    this.element.classList.remove('_visible', '_editing');
    this.element.replaceChildren();
  }

  private _show(box: Box): void {
    this.reset();
    this.box = box;
    setBox(this.element, box);
    this.element.classList.add('_visible');
  }

  private _paint(): void {
    this._frame = 0;
    setBox(this.element, this.box);
    this._hooks.onUpdate();
  }

  private _handle(side: '_left' | '_right'): HTMLElement {
    const handle = element(`${this._config.classPrefix}drag-handle ${side}`);
    const onPress = (press: Press) => {
      if (this.isDragging || !isPrimary(press) || !this._hooks.accepts(press)) return;
      if (press.cancelable) press.preventDefault();
      if (!isFinger(press)) this._hooks.onGrab();
      this.drag(press, this.box.left + (side === '_left' ? this.box.width : 0), true);
    };
    handle.addEventListener('mousedown', onPress);
    handle.addEventListener('touchstart', onPress, { passive: false });
    return handle;
  }
}
