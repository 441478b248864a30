import { Directive, NgZone, inject } from '@angular/core';
import { DOMElementsService, deviceMarginConstants } from '../../core/constants';
import { untilRest } from '../../core/utilities/until-rest';
import { DetectDeviceService } from './detect-device-service';
import { WindowWidthService } from './window-width-service';

/**
 * Stands once, on the page's outermost element, and tells by classes how a phone or tablet is held and whether its keyboard
 * covers half the screen.
 */
@Directive({ selector: '[keyboardDetect]' })
export class KeyboardDetect {
  private readonly _windowWidthService = inject(WindowWidthService);
  private readonly _zone = inject(NgZone);
  private readonly _classes = DOMElementsService.HTML.classList;

  constructor() {
    if (!inject(DetectDeviceService).desktop) void this._zone.runOutsideAngular(() => this._follow());
  }

  private async _follow(): Promise<void> {
    // The first page comes first.
    await untilRest();
    screen.orientation?.addEventListener('change', () => this._onTurn());
    document.addEventListener('focusin', (event) => this._onFocus(event, true));
    document.addEventListener('focusout', (event) => this._onFocus(event, false));
    this._tellHeld();
  }

  private get _isSmall(): boolean {
    return this._windowWidthService.windowWidth < deviceMarginConstants.TABLET_MARGIN;
  }

  private get _isLandscape(): boolean {
    return [90, 270].includes(screen.orientation?.angle);
  }

  private _onTurn(): void {
    const { activeElement } = document;
    // The keyboard would leave no room for the page.
    if (this._isSmall && this._isLandscape && activeElement instanceof HTMLInputElement) activeElement.blur();
    this._tellHeld();
  }

  private _tellHeld(): void {
    if (this._isSmall) this._setPortrait(!this._isLandscape);
  }

  private _onFocus({ target }: FocusEvent, isFocused: boolean): void {
    if (!(target instanceof HTMLInputElement)) return;
    this._classes.toggle('_keyboard-showing', isFocused && this._isSmall);
    // The keyboard squeezes an upright window until it looks wide.
    if (isFocused && this._isSmall) this._setPortrait(true);
  }

  private _setPortrait(isPortrait: boolean): void {
    this._classes.toggle('_portrait', isPortrait);
    this._classes.toggle('_landscape', !isPortrait);
  }
}
