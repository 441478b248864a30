import { Directive, ElementRef, inject, output } from '@angular/core';

/**
 * Tells of clicks beside its element, and keeps whether a popup in it is open:
 * `<div clickOutside #popup="clickOutside">` with a button for `popup.toggle()` and the rest under
 * `@if (popup.isPopupVisible)`.
 */
@Directive({
  selector: '[clickOutside]',
  exportAs: 'clickOutside',
  host: { '(document:click)': 'onClick($event)', '(keydown.escape)': 'onEscape($event)' },
})
export class ClickOutside {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly clickOutside = output<void>();

  isPopupVisible = false;

  toggle(): void {
    this.isPopupVisible = !this.isPopupVisible;
  }

  protected onClick(event: Event): void {
    // What the click has already taken off the page still counts as inside.
    if (event.composedPath().includes(this._element)) return;
    this.isPopupVisible = false;
    this.clickOutside.emit();
  }

  /** Closes only the popup, not the dialog around it. */
  protected onEscape(event: Event): void {
    if (!this.isPopupVisible) return;
    event.preventDefault();
    this.isPopupVisible = false;
    this._element.querySelector<HTMLElement>('[aria-expanded]')?.focus();
  }
}
