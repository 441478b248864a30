import { Directive, ElementRef, NgZone, OnDestroy, inject, input } from '@angular/core';
import { deviceMarginConstants } from '../../core/constants';
import { AppEvents } from '../../core/events/app-events';
import { WindowWidthService } from './window-width-service';

/** How far an opened card moves; "tablet" values hold up to the tablet's width, the others beyond. */
export interface DraggableConfig {
  /** An inner block that moves against the card. */
  leftBlock: string;
  /** The buttons beneath the card, wherever they are on the page. */
  buttonBlock?: string;
  /** The card's width divided by this is how far the inner block moves. */
  leftBounce: number;
  leftBounceTablet: number;
  /** The part of its width by which the card moves. */
  leftShiftDesktop: number;
  leftShiftTablet: number;
  /** How closely the inner block follows while the card is dragged. */
  leftBlockResistance: number;
  leftBlockResistanceTablet: number;
}

const OPENS_FROM = 100;
const ACCIDENTAL = 3;

/** A card that is dragged towards the start of its line, or clicked, to show the buttons beneath it; phones have it lie still. */
@Directive({
  selector: '[draggableConfig]',
  exportAs: 'draggable',
  host: { class: 'noSwipe', '[style.touch-action]': "'pan-y'", '(click)': 'openByClick()' },
})
export class Draggable implements OnDestroy {
  private readonly _card = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _zone = inject(NgZone);
  private readonly _windowWidthService = inject(WindowWidthService);
  private readonly _stopResize = inject(AppEvents).on('resize.getWindowSize', () => this.isOpen && this.close());
  private _startX: number | null = null;
  private _startedAt = 0;
  private _x = 0;
  private _wasDragged = false;

  readonly draggableConfig = input.required<DraggableConfig>();

  isOpen = false;

  constructor() {
    this._zone.runOutsideAngular(() => {
      this._card.addEventListener('pointerdown', (event) => this._press(event));
      this._card.addEventListener('pointermove', (event) => this._drag(event));
      this._card.addEventListener('pointerup', () => this._release());
      this._card.addEventListener('pointercancel', () => this._release());
    });
  }

  ngOnDestroy(): void {
    this._stopResize();
  }

  open(): void {
    const { leftBounce, leftBounceTablet } = this.draggableConfig();
    this.isOpen = true;
    this._move(-this._shift, this._card.offsetWidth / (this._isWide ? leftBounce : leftBounceTablet), true);
    this._buttons?.classList.remove('_events-none');
  }

  close(): void {
    this.isOpen = false;
    this._move(0, 0, true);
    this._buttons?.classList.add('_events-none');
  }

  protected openByClick(): void {
    if (!this._wasDragged && !this.isOpen && this._isMovable) this.open();
  }

  private get _isMovable(): boolean {
    return this._windowWidthService.windowWidth > deviceMarginConstants.MOBILE_MARGIN;
  }

  /** Ways are reckoned for left to right, and mirrored where the page runs the other way. */
  private get _forward(): number {
    return document.documentElement.dir === 'rtl' ? -1 : 1;
  }

  private get _isWide(): boolean {
    return this._windowWidthService.windowWidth > deviceMarginConstants.TABLET_MARGIN;
  }

  private get _shift(): number {
    const { leftShiftDesktop, leftShiftTablet } = this.draggableConfig();
    return this._card.offsetWidth * (this._isWide ? leftShiftDesktop : leftShiftTablet);
  }

  private get _buttons(): Element | null {
    const { buttonBlock } = this.draggableConfig();
    return buttonBlock ? document.querySelector(buttonBlock) : null;
  }

  private _press({ clientX, button }: PointerEvent): void {
    this._wasDragged = false;
    if (button || !this._isMovable) return;
    this._startX = clientX;
    this._startedAt = this._x;
  }

  private _drag({ clientX, pointerId }: PointerEvent): void {
    if (this._startX === null) return;
    const way = (clientX - this._startX) * this._forward;
    if (!this._wasDragged && Math.abs(way) <= ACCIDENTAL) return;
    // Held only now, so that a click still reaches what lies on the card.
    if (!this._wasDragged) this._card.setPointerCapture(pointerId);
    this._wasDragged = true;
    const { leftBlockResistance, leftBlockResistanceTablet } = this.draggableConfig();
    const x = Math.min(0, Math.max(-this._shift, this._startedAt + way));
    this._move(x, -x * (this._isWide ? leftBlockResistance : leftBlockResistanceTablet), false);
  }

  private _release(): void {
    if (this._startX === null) return;
    this._startX = null;
    if (this._wasDragged) {
      this._zone.run(() => (this._x < -OPENS_FROM && !this.isOpen ? this.open() : this.close()));
    }
  }

  private _move(x: number, innerX: number, isSlow: boolean): void {
    const isCalm = window.matchMedia('(prefers-reduced-motion: reduce)').matches;
    const transition = isSlow && !isCalm ? 'translate 500ms ease-out' : 'none';
    const inner = this._card.querySelector<HTMLElement>(this.draggableConfig().leftBlock);
    this._x = x;
    Object.assign(this._card.style, { transition, translate: `${x * this._forward}px`, zIndex: '2' });
    if (inner) Object.assign(inner.style, { transition, translate: `${innerX * this._forward}px` });
  }
}
