import { Directive, inject } from '@angular/core';
import { deviceMarginConstants } from '../../core/constants';
import { WindowWidthService } from './window-width-service';

/**
 * Folds the lesser fields of a search away where they stand over its result:
 * `<form toggleMoreFilter #more="toggleMoreFilter">`, fields with `[hidden]="more.isFolded"`, and a button for
 * `more.toggle()` that is there while `more.isFoldable`.
 */
@Directive({ selector: '[toggleMoreFilter]', exportAs: 'toggleMoreFilter' })
export class ToggleMoreFilter {
  private readonly _windowWidthService = inject(WindowWidthService);
  private _isUncovered = false;

  get isFoldable(): boolean {
    return this._windowWidthService.windowWidth <= deviceMarginConstants.TABLET_MARGIN;
  }

  get isFolded(): boolean {
    return this.isFoldable && !this._isUncovered;
  }

  toggle(): void {
    this._isUncovered = !this._isUncovered;
  }
}
