/*
 * Registers its host element with the PhotoBlock around it, or straight with LazyPhoto where there
 * is none, and takes it off again on destruction. The directive itself is handed over, so its
 * input gives the current row.
 */
import { Directive, ElementRef, OnChanges, OnDestroy, OnInit, SimpleChanges, inject, input } from '@angular/core';
import { LazyPhoto } from './lazy-photo';
import { PhotoBlock } from './photo-block';
import { PhotoRow } from './photo-row';

/** Marks the element of a row whose photo the list's `lazyPhoto` loads. */
@Directive({ selector: '[photoElement]' })
export class PhotoElement implements OnInit, OnChanges, OnDestroy {
  private readonly _lazyPhoto = inject(LazyPhoto);
  private readonly _list = inject(PhotoBlock, { optional: true }) ?? this._lazyPhoto;
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly photoElement = input.required<PhotoRow>();

  ngOnInit(): void {
    this._list.add(this._element, this);
  }

  ngOnChanges({ photoElement }: SimpleChanges): void {
    // The first change precedes ngOnInit, so nothing is registered yet.
    if (!photoElement.firstChange) this._lazyPhoto.loadSoon();
  }

  ngOnDestroy(): void {
    this._list.remove(this._element);
  }
}
