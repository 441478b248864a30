import { Component, ElementRef, OnChanges, SimpleChanges, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { Id, NoticeboardLocation } from './noticeboard-records';

/** The way from the root to the shown folder; each folder above it can be opened. */
@Component({
  selector: 'b-breadcrumbs',
  imports: [I18nPipe],
  template: `
    <nav [attr.aria-label]="'FOLDER.PATH' | i18n">
      @for (folder of location().path; track $index) {
        @if (!$first) {
          <span aria-hidden="true"> &gt; </span>
        }
        <button
          type="button"
          [attr.aria-current]="$last ? 'location' : null"
          [attr.aria-disabled]="$last || null"
          (click)="$last || opened.emit(folder.id)"
        >
          <bdi>{{ folder.name || ('FOLDER.FOLDER' | i18n) }}</bdi>
        </button>
      }
    </nav>
  `,
  styles: `
    nav {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      column-gap: var(--s2);
      color: var(--ink-soft);
    }
    button {
      min-inline-size: var(--touch);
      min-block-size: var(--touch);
      color: var(--pen);
      font-weight: 700;
      text-align: start;
      overflow-wrap: anywhere;
    }
    button[aria-current] {
      color: var(--ink);
      cursor: default;
    }
  `,
})
export class BBreadcrumbs implements OnChanges {
  readonly location = input.required<NoticeboardLocation>();
  readonly opened = output<Id>();

  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** What was pressed has gone with the folder before, so the keyboard goes on from the new one's name. */
  ngOnChanges({ location }: SimpleChanges): void {
    if (location.firstChange) return;
    setTimeout(() => {
      if (document.activeElement === document.body) this._element.querySelector<HTMLElement>('[aria-current]')?.focus();
    });
  }
}
