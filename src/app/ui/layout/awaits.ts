import { Directive, DoCheck, ElementRef, Injector, afterNextRender, inject, input } from '@angular/core';
import { Answer } from '../../core/flow/answer';

/** Rests a list while its `Answer` is asked for something else: it turns pale, and takes neither press nor focus. */
@Directive({
  selector: '[awaits]',
  host: {
    '[attr.inert]': "isResting ? '' : null",
    '[attr.aria-busy]': 'isResting || null',
    '[style.opacity]': 'isResting ? 0.4 : null',
  },
})
export class Awaits implements DoCheck {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _injector = inject(Injector);
  readonly awaits = input.required<Answer<any, unknown> | null>();
  protected isResting = false;
  /** What had the focus in the list, and the answer that it belongs to. */
  private _left: { focused: HTMLElement; shown: unknown } | null = null;

  ngDoCheck(): void {
    const answer = this.awaits();
    const isResting = !!answer && answer.isRunning && !answer.isCurrent;
    if (isResting === this.isResting) return;
    this.isResting = isResting;
    const focused = document.activeElement as HTMLElement | null;
    if (isResting) {
      this._left = focused && this._element.contains(focused) ? { focused, shown: answer.shown } : null;
    } else if (this._left && this._left.shown === answer?.shown) {
      // The school has refused, so whoever pressed something goes on from there.
      const { focused: pressed } = this._left;
      const goOn = () => document.activeElement === document.body && pressed.focus({ preventScroll: true });
      afterNextRender(goOn, { injector: this._injector });
    }
  }
}
