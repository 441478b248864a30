import { Directive, input } from '@angular/core';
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
export class Awaits {
  readonly awaits = input.required<Answer<any, unknown> | null>();

  protected get isResting(): boolean {
    const answer = this.awaits();
    return !!answer && answer.isRunning && !answer.isCurrent;
  }
}
