import { Directive, OnDestroy, inject } from '@angular/core';
import { Meta } from '@angular/platform-browser';

/** Lets people zoom the page with two fingers while its element is there, as on a seating plan. */
@Directive({ selector: '[changeViewport]' })
export class ChangeViewport implements OnDestroy {
  private readonly _meta = inject(Meta);
  private readonly _usual = this._meta.getTag('name="viewport"')?.content;

  constructor() {
    this._set('viewport-fit=cover, width=device-width, minimal-ui');
  }

  ngOnDestroy(): void {
    if (this._usual) this._set(this._usual);
  }

  private _set(content: string): void {
    this._meta.updateTag({ name: 'viewport', content });
  }
}
