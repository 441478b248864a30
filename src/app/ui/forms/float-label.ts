import { Directive, ElementRef, OnDestroy, OnInit, inject, input } from '@angular/core';
import { BInputContainer } from './b-input-container/b-input-container';

/** Makes its element the label of the field around it. */
@Directive({ selector: '[floatLabel]' })
export class FloatLabel implements OnInit, OnDestroy {
  private readonly _container = inject(BInputContainer, { optional: true });
  private readonly _element = inject<ElementRef<HTMLLabelElement>>(ElementRef).nativeElement;

  readonly noFloat = input<unknown>();

  ngOnInit(): void {
    if (this._container && !this.noFloat()) this._container.label = this._element;
  }

  ngOnDestroy(): void {
    if (this._container?.label === this._element) this._container.label = null;
  }
}
