import { Component, DestroyRef, ElementRef, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../forms/busy';
import { PressGuard } from '../../forms/press-guard';
import { cleanSentence } from '../../rich-text/clean-markup';
import { ModalHandle } from '../modal-handle';

/** A question with a yes and a no. */
@Component({
  selector: 'f-confirm',
  imports: [Busy, I18nPipe],
  templateUrl: './f-confirm.html',
  host: { '(document:keydown)': 'onKeyDown($event)' },
})
export class FConfirm {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly message = input<string>();
  /** Yes destroys something. */
  readonly deletes = input<boolean>();
  readonly confirm = input<() => unknown>();
  readonly cancel = input<(isEscape?: boolean) => unknown>();

  protected readonly sentenceId = inject(ModalHandle).sentenceId;
  protected readonly answering = new Action();

  private readonly _focus = setTimeout(
    () => this._element.querySelector<HTMLElement>('._confirm')?.focus(),
    inject(PressGuard).keyRest,
  );

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this._focus));
  }

  protected get markup(): string {
    return cleanSentence(this.message() ?? '');
  }

  protected onConfirm(): void {
    void this.answering.run(() => this.confirm()?.());
  }

  protected onKeyDown(event: KeyboardEvent): void {
    // Another dialog that lies on top takes the keys.
    if (event.defaultPrevented || event.repeat || this._element.closest('[inert]')) return;
    if (event.key === 'Escape' && this.cancel()) {
      event.preventDefault();
      this.cancel()!(true);
    }
    if (['Tab', 'ArrowRight', 'ArrowLeft'].includes(event.key)) {
      event.preventDefault();
      // Whoever chooses by key is not led back to Yes.
      clearTimeout(this._focus);
      const buttons = [...this._element.querySelectorAll<HTMLButtonElement>('.f-confirm__button button')];
      buttons.find((button) => button !== document.activeElement && !button.disabled)?.focus();
    }
  }
}
