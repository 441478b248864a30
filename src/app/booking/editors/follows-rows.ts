import { AfterViewChecked, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Scrolls a list to its last row when it has grown by one, and puts the focus of a row that has gone on the one in its
 * place: `<ul [followsRows]="rows.length">`. It goes to the row, for a second Enter would remove that one too.
 */
@Directive({ selector: '[followsRows]', host: { '(focusin)': 'remember($event)' } })
export class FollowsRows implements AfterViewChecked {
  private readonly _list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private _count = NaN;
  private _focused = -1;

  readonly followsRows = input.required<number>();

  ngAfterViewChecked(): void {
    const added = this.followsRows() - this._count;
    this._count = this.followsRows();
    if (added === 1) {
      const behavior = matchMedia('(prefers-reduced-motion: reduce)').matches ? 'auto' : 'smooth';
      this._list.lastElementChild?.scrollIntoView({ behavior, block: 'end' });
    } else if (added === -1 && this._focused >= 0 && document.activeElement === document.body) {
      const row = (this._list.children[this._focused] ?? this._list.lastElementChild) as HTMLElement;
      row.tabIndex = -1;
      row.focus();
    }
  }

  protected remember({ target }: Event): void {
    this._focused = [...this._list.children].findIndex((row) => row.contains(target as Node));
  }
}
