import { Directive, ElementRef, OnChanges, OnDestroy, OnInit, SimpleChanges, inject, input } from '@angular/core';
import { LazyPhoto } from './lazy-photo';
import { PhotoRow } from './photo-row';

/** Marks the element of a row whose photo the list's `lazyPhoto` loads. */
@Directive({ selector: '[photoElement]' })
export class PhotoElement implements OnInit, OnChanges, OnDestroy {
  private readonly _lazyPhoto = inject(LazyPhoto);
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly photoElement = input.required<PhotoRow>();

  ngOnInit(): void {
    this._lazyPhoto.add(this._element, this);
  }

  ngOnChanges({ photoElement }: SimpleChanges): void {
    if (!photoElement.firstChange) queueMicrotask(() => this._lazyPhoto.load());
  }

  ngOnDestroy(): void {
    this._lazyPhoto.remove(this._element);
  }
}
