import { Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Rests a button while an `Action` or a `Latest` runs. It takes no press and submits no form, but is not `disabled`,
 * which would drop the keyboard's focus; that binding stays free for the button's own reasons.
 */
@Directive({
  selector: 'button[busy]',
  host: { '[class._busy]': 'busy().isRunning', '[attr.aria-disabled]': 'busy().isRunning || null' },
})
export class Busy {
  readonly busy = input.required<{ readonly isRunning: boolean }>();

  constructor() {
    const holdBack = (press: Event) => {
      if (!this.busy().isRunning) return;
      press.preventDefault();
      press.stopImmediatePropagation();
    };
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', holdBack, true);
  }
}
