import { Directive, ElementRef, inject, input, output } from '@angular/core';

/** Stands around a button and what it opens, and tells when the person turns to something else or presses Escape. */
@Directive({
  selector: '[dropDown]',
  host: {
    '(document:click)': 'leave($event.composedPath())',
    '(focusout)': 'follow($event.relatedTarget)',
    '(keydown.escape)': 'escape($event)',
  },
})
export class DropDown {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly dropDown = input.required<boolean>();
  readonly dropDownClose = output<void>();

  /** The path is that of the moment of the click: what was clicked may have gone since. */
  protected leave(path: EventTarget[]): void {
    if (this.dropDown() && !path.includes(this._element)) this.dropDownClose.emit();
  }

  protected follow(focused: EventTarget | null): void {
    if (this.dropDown() && focused instanceof Node && !this._element.contains(focused)) this.dropDownClose.emit();
  }

  protected escape(event: Event): void {
    if (!this.dropDown()) return;
    event.stopPropagation();
    this._element.querySelector<HTMLElement>('[aria-expanded]')?.focus();
    this.dropDownClose.emit();
  }
}
