import { Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Rests a button while an `Action` or a `Latest` runs, or `[resting]` says so, as at the end of a list. It takes no press
 * and submits no form, but is not `disabled`, which would drop the keyboard's focus when the press itself rests it.
 */
@Directive({
  selector: 'button[busy], button[resting]',
  host: { '[class._busy]': 'busy().isRunning', '[attr.aria-disabled]': 'isResting || null' },
})
export class Busy {
  readonly busy = input<{ readonly isRunning: boolean }>({ isRunning: false });
  readonly resting = input(false);

  constructor() {
    const holdBack = (press: Event) => {
      if (!this.isResting) return;
      press.preventDefault();
      press.stopImmediatePropagation();
    };
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', holdBack, true);
  }

  protected get isResting(): boolean {
    return this.busy().isRunning || this.resting();
  }
}
