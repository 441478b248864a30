import { Directive, ElementRef, NgZone, OnDestroy, inject, input } from '@angular/core';
import { commonConstants } from '../../core/constants';
import { PlanDrag } from './plan-drag';
import { PlanLearner } from './plan-records';

const { TOUCH_LONG_PRESS_DURATION, ACCIDENTAL_MOVEMENT_THRESHOLD_MIN } = commonConstants;

/** Lets a learner be dragged out of the list: at once with a mouse, after a long press with a finger or pen. */
@Directive({
  selector: '[studentDrag]',
  host: { '(pointerdown)': 'press($event)', '(contextmenu)': '$event.preventDefault()' },
})
export class StudentDrag implements OnDestroy {
  private readonly _planDrag = inject(PlanDrag);
  private readonly _zone = inject(NgZone);
  private _waiting: AbortController | null = null;
  private _isHeld = false;

  readonly studentDrag = input.required<PlanLearner>();

  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    this._zone.runOutsideAngular(() => {
      // It must be there before the finger is, or the browser scrolls without asking.
      element.addEventListener('touchmove', (event) => this._isHeld && event.preventDefault(), { passive: false });
    });
  }

  ngOnDestroy(): void {
    this._waiting?.abort();
  }

  protected press(event: PointerEvent): void {
    if (event.pointerType === 'mouse') this._planDrag.startDraggingCard({ event, student: this.studentDrag() });
    else this._zone.runOutsideAngular(() => this._wait(event));
  }

  private _wait(press: PointerEvent): void {
    this._waiting?.abort();
    const waiting = (this._waiting = new AbortController());
    const { signal } = waiting;
    const giveUp = () => {
      waiting.abort();
      this._isHeld = false;
    };
    let path = 0;
    const timer = setTimeout(() => {
      this._isHeld = true;
      this._planDrag.startDraggingCard({ event: press, student: this.studentDrag() }, true);
    }, TOUCH_LONG_PRESS_DURATION);
    signal.addEventListener('abort', () => clearTimeout(timer));

    const measure = ({ clientX, clientY }: PointerEvent) => {
      path += Math.hypot(clientX - press.clientX, clientY - press.clientY);
      if (!this._isHeld && path >= ACCIDENTAL_MOVEMENT_THRESHOLD_MIN) giveUp();
    };
    window.addEventListener('pointermove', measure, { signal });
    window.addEventListener('pointerup', giveUp, { signal });
    window.addEventListener('pointercancel', giveUp, { signal });
  }
}
