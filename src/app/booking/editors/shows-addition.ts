import { AfterViewChecked, Directive, ElementRef, inject, input } from '@angular/core';

/** Scrolls a list to its last row when it has grown by one: `<ul [showsAddition]="rows.length">`. */
@Directive({ selector: '[showsAddition]' })
export class ShowsAddition implements AfterViewChecked {
  private readonly _list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private _count = NaN;

  readonly showsAddition = input.required<number>();

  ngAfterViewChecked(): void {
    const hasGrown = this.showsAddition() === this._count + 1;
    this._count = this.showsAddition();
    if (!hasGrown) return;
    const behavior = matchMedia('(prefers-reduced-motion: reduce)').matches ? 'auto' : 'smooth';
    this._list.lastElementChild?.scrollIntoView({ behavior, block: 'end' });
  }
}
