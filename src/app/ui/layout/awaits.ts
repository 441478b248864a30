import { Directive, input } from '@angular/core';

/** Rests a list while its `Answer` is asked for something else: it turns pale, and takes neither press nor focus. */
@Directive({
  selector: '[awaits]',
  host: {
    '[attr.inert]': "isResting ? '' : null",
    '[attr.aria-busy]': 'isResting || null',
    '[style.opacity]': 'isResting ? 0.4 : null',
  },
})
export class Awaits {
  readonly awaits = input.required<{ readonly isRunning: boolean; readonly isCurrent: boolean }>();

  protected get isResting(): boolean {
    const { isRunning, isCurrent } = this.awaits();
    return isRunning && !isCurrent;
  }
}
