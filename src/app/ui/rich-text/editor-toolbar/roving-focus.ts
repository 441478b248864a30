/*
 * Gives one control the tabIndex 0 and the others -1. The keys only move the focus; the focusin
 * event that follows calls mark, which moves the 0 along, just as it does after a click. Controls
 * are looked up afresh at each use.
 */
import { AfterViewInit, Directive, ElementRef, inject } from '@angular/core';

/** Makes a row of controls one stop for the Tab key; the arrow keys, Home and End move within it. */
@Directive({
  selector: '[rovingFocus]',
  host: { '(keydown)': 'onKeyDown($event)', '(focusin)': 'mark($any($event.target))' },
})
export class RovingFocus implements AfterViewInit {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  ngAfterViewInit(): void {
    this.mark(this._controls[0]);
  }

  protected mark(current: EventTarget): void {
    for (const control of this._controls) control.tabIndex = control === current ? 0 : -1;
  }

  protected onKeyDown(event: KeyboardEvent): void {
    const controls = this._controls;
    // In a right-to-left row the next control lies to the left.
    const forward = getComputedStyle(this._element).direction === 'rtl' ? 'ArrowLeft' : 'ArrowRight';
    const backward = forward === 'ArrowLeft' ? 'ArrowRight' : 'ArrowLeft';
    const at = controls.indexOf(event.target as HTMLElement);
    const next = { [forward]: at + 1, [backward]: at - 1, Home: 0, End: controls.length - 1 }[event.key];
    if (next === undefined || at < 0) return;
    event.preventDefault();
    // Both ends wrap: with four controls, 4 % 4 is 0, the first, and -1 % 4 stays -1, which at()
    // counts from the end.
    controls.at(next % controls.length)!.focus();
  }

  private get _controls(): HTMLElement[] {
    return [...this._element.querySelectorAll<HTMLElement>('button, select, input')];
  }
}
