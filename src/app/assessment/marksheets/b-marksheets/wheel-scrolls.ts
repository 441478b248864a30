import { Directive, ElementRef, NgZone, inject } from '@angular/core';

/** Lets the mouse wheel scroll past the number fields inside: left alone, it would count the focused one up or down. */
@Directive({ selector: '[wheelScrolls]' })
export class WheelScrolls {
  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    inject(NgZone).runOutsideAngular(() => element.addEventListener('wheel', shield, { passive: false }));
  }
}

function shield({ target }: WheelEvent): void {
  if (!(target instanceof HTMLInputElement) || target.type !== 'number' || target !== document.activeElement) return;
  target.readOnly = true;
  setTimeout(() => (target.readOnly = false));
}
