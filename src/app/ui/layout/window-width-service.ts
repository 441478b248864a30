import { Directive, Injectable, inject } from '@angular/core';
import { deviceMarginConstants } from '../../core/constants';
import { AppEvents } from '../../core/events/app-events';

const NORMAL_TEXT = 16;

/** How much larger than normal the text is. */
export const textScale = () =>
  (parseFloat(getComputedStyle(document.documentElement).fontSize) || NORMAL_TEXT) / NORMAL_TEXT;

/** As in the style sheets' `@media`, a window with larger text counts as a smaller one. */
const readWidth = () => window.innerWidth / textScale();

/** The width of the browser's window in CSS pixels, for text of normal size. */
@Injectable({ providedIn: 'root' })
export class WindowWidthService {
  private _width?: number;

  /** Read only once a page asks for it: that has the browser work out the styles, which the first page still changes. */
  get windowWidth(): number {
    return (this._width ??= readWidth());
  }

  set windowWidth(width: number) {
    this._width = width;
  }
}

/** Stands once, on the page's outermost element, and keeps the window's size up to date. */
@Directive({ selector: '[windowWidth]', host: { '(window:resize)': 'readSize()' } })
export class WindowWidth {
  private readonly _windowWidthService = inject(WindowWidthService);
  private readonly _appEvents = inject(AppEvents);

  constructor() {
    // A browser's larger text comes without a change of the window.
    const narrow = window.matchMedia?.(`(width <= ${deviceMarginConstants.MOBILE_MARGIN / NORMAL_TEXT}em)`);
    narrow?.addEventListener('change', () => this._windowWidthService.windowWidth !== readWidth() && this.readSize());
  }

  protected readSize(): void {
    const { innerWidth, innerHeight } = window;
    this._windowWidthService.windowWidth = readWidth();
    this._appEvents.emit('resize.getWindowSize', { innerWidth, innerHeight });
  }
}
