import { Directive, ElementRef, inject, output } from '@angular/core';
import { PressUnderWay } from './press-under-way';

/**
 * Closes a popup when the user turns to something else or presses Escape:
 * `<div clickOutside #popup="clickOutside">` around a button for `popup.toggle()` and the rest under
 * `@if (popup.isPopupVisible)`. Who keeps the popup's state elsewhere closes it in `(clickOutside)`. In both cases the
 * button says by `aria-expanded` whether it is open.
 */
@Directive({
  selector: '[clickOutside]',
  exportAs: 'clickOutside',
  host: {
    '(document:click)': 'onClick($event.composedPath())',
    '(focusout)': 'onFocusOut($event.relatedTarget)',
    '(document:keydown.escape)': 'onEscape($event)',
  },
})
export class ClickOutside {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _press = inject(PressUnderWay);

  readonly clickOutside = output<void>();

  isPopupVisible = false;

  toggle(): void {
    this.isPopupVisible = !this.isPopupVisible;
  }

  /** The path is that of the moment of the click: what was clicked may have gone since. */
  protected onClick(path: EventTarget[]): void {
    if (!path.includes(this._element)) this._close();
  }

  /**
   * The focus may land nowhere, as in Safari, where a pressed button takes none. Where a press has moved it, the click
   * that follows closes the popup: before that, what is being pressed could move away.
   */
  protected onFocusOut(focused: EventTarget | null): void {
    if (focused instanceof Element && !this._element.contains(focused) && !this._press.isDown) this._close();
  }

  /** Closes only the popup, not the dialog around it. */
  protected onEscape(event: Event): void {
    const isElsewhere = event.target !== document.body && !this._element.contains(event.target as Node);
    const opener = this._element.querySelector<HTMLElement>('[aria-expanded=true]');
    if (isElsewhere || !opener) return;
    event.preventDefault();
    opener.focus();
    this._close();
  }

  private _close(): void {
    this.isPopupVisible = false;
    this.clickOutside.emit();
  }
}
