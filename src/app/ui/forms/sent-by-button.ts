import { Directive, ElementRef, inject } from '@angular/core';
import { DetectDeviceService } from '../layout/detect-device-service';

/** What can be filled in; lists, dates and files too have a place of their own in the form. */
const FIELDS = 'input, select, textarea, .field__value, [role="textbox"], [type="file"] + button';

/**
 * For a form that can't be taken back: only its button sends it, and Enter leads to the next field. In a `<select>` the
 * key may first pick from the open list, so there it is held back at `keypress`.
 */
@Directive({
  selector: 'form[sentByButton]',
  host: {
    '(focusin)': 'nameKey($event)',
    '(keydown)': 'leadOn($event, "input")',
    '(keypress)': 'leadOn($event, "select")',
  },
})
export class SentByButton {
  private readonly _form = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
  private readonly _isDesktop = inject(DetectDeviceService).desktop;

  /** The fields may change while one writes, so a phone's key gets its name late. */
  protected nameKey({ target }: FocusEvent): void {
    const field = target as HTMLElement;
    if (field.matches('input')) field.enterKeyHint = this._after(field) ? 'next' : 'done';
  }

  protected leadOn(event: KeyboardEvent, kind: string): void {
    const field = event.target as HTMLElement;
    // An open list has taken its choice.
    if (event.key !== 'Enter' || event.defaultPrevented || !field.matches(kind)) return;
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
