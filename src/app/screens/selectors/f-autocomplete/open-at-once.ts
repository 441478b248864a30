import { AfterViewInit, Directive, ElementRef, inject, input } from '@angular/core';

/** Opens a select as soon as it is there, for whoever has asked for it by a button. */
@Directive({ selector: 'b-select[openAtOnce]' })
export class OpenAtOnce implements AfterViewInit {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly openAtOnce = input(true);

  ngAfterViewInit(): void {
    if (!this.openAtOnce()) return;
    // On a later turn the list has its rows.
    setTimeout(() => {
      const field = this._element.querySelector<HTMLElement>('.ng-input input');
      field?.focus();
      field?.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true }));
    });
  }
}
