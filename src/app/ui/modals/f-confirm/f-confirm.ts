import { Component, DestroyRef, ElementRef, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { cleanSentence } from '../../rich-text/clean-markup';

/** A question with a yes and a no. */
@Component({
  selector: 'f-confirm',
  imports: [I18nPipe],
  templateUrl: './f-confirm.html',
  host: { '(document:keydown)': 'onKeyDown($event)' },
})
export class FConfirm {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly message = input<string>();
  readonly confirm = input<() => unknown>();
  readonly cancel = input<() => unknown>();

  protected isLoading = false;

  constructor() {
    const focus = setTimeout(() => this._element.querySelector<HTMLElement>('._confirm')?.focus());
    inject(DestroyRef).onDestroy(() => clearTimeout(focus));
  }

  protected get markup(): string {
    return cleanSentence(this.message() ?? '');
  }

  protected onConfirm(): void {
    this.isLoading = true;
    setTimeout(async () => {
      try {
        await this.confirm()?.();
      } finally {
        this.isLoading = false;
      }
    });
  }

  protected onKeyDown(event: KeyboardEvent): void {
    // Another dialog that lies on top takes the keys.
    if (event.defaultPrevented || event.repeat || this._element.closest('[inert]')) return;
    if (event.key === 'Escape' && this.cancel()) {
      event.preventDefault();
      this.cancel()!();
    }
    if (['Tab', 'ArrowRight', 'ArrowLeft'].includes(event.key)) {
      event.preventDefault();
      const buttons = [...this._element.querySelectorAll<HTMLButtonElement>('.f-confirm__button button')];
      setTimeout(() => buttons.find((button) => button !== document.activeElement && !button.disabled)?.focus());
    }
  }
}
