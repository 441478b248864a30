/*
 * Holds the rows that register with the block and hands them to LazyPhoto only while the block's
 * own element is near the view. The observer made in ngOnInit flips _isNear, and each flip passes
 * the whole map on or takes it back. A row that registers while the block is near is handed on at
 * once.
 */
import { Directive, ElementRef, NgZone, OnDestroy, OnInit, inject } from '@angular/core';
import { LazyPhoto } from './lazy-photo';
import type { PhotoElement } from './photo-element';
import { createViewObserver } from '../layout/view-observer';

const NEAR = 500;

/** Rows of a long list that share an element. Only those of blocks near the view are watched, so thousands cost little. */
@Directive()
export class PhotoBlock implements OnInit, OnDestroy {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _lazyPhoto = inject(LazyPhoto);
  private readonly _zone = inject(NgZone);
  private readonly _rows = new Map<Element, PhotoElement>();
  private _observer: IntersectionObserver | null = null;
  private _isNear = false;

  ngOnInit(): void {
    this._zone.runOutsideAngular(() => {
      // Crossings can arrive in one batch; the last entry is the newest state.
      this._observer = createViewObserver(NEAR, (entries) => this._watch(!!entries.at(-1)?.isIntersecting));
      this._observer?.observe(this._element);
    });
  }

  ngOnDestroy(): void {
    this._observer?.disconnect();
  }

  add(element: Element, row: PhotoElement): void {
    this._rows.set(element, row);
    if (this._isNear) this._lazyPhoto.add(element, row);
  }

  remove(element: Element): void {
    this._rows.delete(element);
    this._lazyPhoto.remove(element);
  }

  private _watch(isNear: boolean): void {
    // A report that changes nothing, such as a first one from afar, walks no rows.
    if (isNear === this._isNear) return;
    this._isNear = isNear;
    for (const [element, row] of this._rows) {
      if (isNear) this._lazyPhoto.add(element, row);
      else this._lazyPhoto.remove(element);
    }
  }
}
