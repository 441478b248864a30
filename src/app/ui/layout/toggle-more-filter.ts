import { Directive, inject } from '@angular/core';
import { DeviceService } from './device-service';

/**
 * Folds the lesser fields of a search away on phones: `<form toggleMoreFilter #more="toggleMoreFilter">`, fields with
 * `[hidden]="more.isFolded"`, and a button for `more.toggle()` that is there while `more.isFoldable`.
 */
@Directive({ selector: '[toggleMoreFilter]', exportAs: 'toggleMoreFilter' })
export class ToggleMoreFilter {
  private readonly _deviceService = inject(DeviceService);
  private _isUncovered = false;

  get isFoldable(): boolean {
    return this._deviceService.isMobileScreen();
  }

  get isFolded(): boolean {
    return this.isFoldable && !this._isUncovered;
  }

  toggle(): void {
    this._isUncovered = !this._isUncovered;
  }
}
