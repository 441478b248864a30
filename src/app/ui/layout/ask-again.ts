import { Component, ElementRef, inject, input } from '@angular/core';
import { Answer } from '../../core/flow/answer';
import { reportFault } from '../../core/faults/faults';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UiEmpty } from './ui-empty/ui-empty';

/** Stands for a list whose question was refused, and sends the question once more. */
@Component({
  selector: 'ask-again',
  imports: [I18nPipe, UiEmpty],
  template: `
    <ui-empty text="ERROR_NOTIFICATION.NOT_LOADED">
      <button type="button" class="button" (click)="ask()">{{ 'ACTION_WORD.REFRESH' | i18n }}</button>
    </ui-empty>
  `,
})
export class AskAgain {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly answer = input.required<Answer<any, unknown>>();

  protected ask(): void {
    const answer = this.answer();
    // The button goes, and the focus would go to the top of the page.
    this._element.closest<HTMLElement>('[tabindex]')?.focus({ preventScroll: true });
    answer.ask(answer.asked).catch(reportFault);
  }
}
