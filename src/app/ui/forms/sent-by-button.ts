import { Directive, ElementRef, inject } from '@angular/core';
import { DetectDeviceService } from '../layout/detect-device-service';

/** What can be filled in; lists, dates and files too have a place of their own in the form. */
const FIELDS = 'input, select, textarea, .field__value, [role="textbox"], [type="file"] + button';
/** Where browsers take Enter for the form's main button. */
const ONE_LINE = 'input, select';

/** For a form that can't be taken back: only its button sends it, and Enter leads to the next field. */
@Directive({
  selector: 'form[sentByButton]',
  host: { '(focusin)': 'nameKey($event)', '(keydown)': 'leadOn($event)' },
})
export class SentByButton {
  private readonly _form = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
  private readonly _isDesktop = inject(DetectDeviceService).desktop;

  /** The fields may change while one writes, so a phone's key gets its name late. */
  protected nameKey({ target }: FocusEvent): void {
    const field = target as HTMLElement;
    if (field.matches(ONE_LINE)) field.enterKeyHint = this._after(field) ? 'next' : 'done';
  }

  protected leadOn(event: KeyboardEvent): void {
    const field = event.target as HTMLElement;
    // An open list has taken its choice.
    if (event.key !== 'Enter' || event.defaultPrevented || !field.matches(ONE_LINE)) return;
    event.preventDefault();
    // Enter that ends a composed word has another code, and one that is held would run through the whole form.
    if (event.keyCode !== 13 || event.repeat) return;
    const next = this._after(field);
    if (next) next.focus();
    else if (!this._isDesktop) field.blur();
  }

  private _after(field: HTMLElement): HTMLElement | undefined {
    return [...this._form.querySelectorAll<HTMLElement>(FIELDS)].find(
      (other) =>
        field.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING &&
        other.tabIndex >= 0 &&
        !other.matches(':disabled, [hidden], [role="toolbar"] *'),
    );
  }
}
