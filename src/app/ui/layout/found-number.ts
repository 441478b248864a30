import { Component, effect, inject, input, signal } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';

/** Nobody wants to hear a number after each letter. */
const PAUSE = 600;

/**
 * Says to a screen reader how many a search or a filter has found. It stands beside the list, where it is also while
 * nothing is found: `<found-number [count]="found.length" [of]="search" />`.
 */
@Component({
  selector: 'found-number',
  template: '{{ said() }}',
  host: { class: 'hidden', role: 'status' },
})
export class FoundNumber {
  private readonly _languageService = inject(LanguageService);

  readonly count = input.required<number>();
  /** What the list answers, such as the typed words. The first one, with which the list opens, is not told. */
  readonly of = input.required<unknown>();

  protected readonly said = signal('');

  constructor() {
    let last: unknown;
    effect((onCleanup) => {
      const isFirst = last == null;
      last = this.of();
      this.said.set('');
      if (isFirst || last == null) return;
      const timer = setTimeout(() => {
        this.said.set(this._languageService.translate('COMMON.FOUND', { COUNT: this.count() }));
      }, PAUSE);
      onCleanup(() => clearTimeout(timer));
    });
  }
}
