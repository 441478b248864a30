import { Directive, input } from '@angular/core';
import { countWords } from './comment-text';

/** Watches the words of one section: what its field says of the limit, and whether the text is too long. */
@Directive({
  selector: '[wordCounter]',
  exportAs: 'wordCounter',
  host: { '(focusin)': 'isFocused = $any($event.target).localName === "textarea"', '(focusout)': 'isFocused = false' },
})
export class WordCounter {
  readonly wordLimit = input<number | null>();
  /** The section's text. */
  readonly wordCounter = input.required<string>();

  protected isFocused = false;

  get count(): number {
    return countWords(this.wordCounter());
  }

  get isOver(): boolean {
    const limit = this.wordLimit();
    return !!limit && this.count > limit;
  }

  /** The key of the line below the field; none while there is nothing to say. */
  get message(): string {
    if (this.isOver) return 'COMMENT_BANK.WORDS_OVER';
    return this.wordLimit() && this.isFocused ? 'COMMENT_BANK.WORD_LIMIT' : '';
  }
}
