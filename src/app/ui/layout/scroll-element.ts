import { Directive, ElementRef, inject } from '@angular/core';

/** A box that can be asked to show its end: `<div scrollElement #box="scrollElement">`, then `box.scrollToEnd()`. */
@Directive({ selector: '[scrollElement]', exportAs: 'scrollElement' })
export class ScrollElement {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  scrollToEnd(): void {
    const isCalm = window.matchMedia('(prefers-reduced-motion: reduce)').matches;
    this._element.scrollTo({ top: this._element.scrollHeight, behavior: isCalm ? 'instant' : 'smooth' });
  }
}
