import { Directive, Injectable, inject } from '@angular/core';
import { AppEvents } from '../../core/events/app-events';

/** The width of the browser's window in CSS pixels. */
@Injectable({ providedIn: 'root' })
export class WindowWidthService {
  windowWidth = window.innerWidth;
}

/** Stands once, on the page's outermost element, and keeps the window's size up to date. */
@Directive({ selector: '[windowWidth]', host: { '(window:resize)': 'readSize()' } })
export class WindowWidth {
  private readonly _windowWidthService = inject(WindowWidthService);
  private readonly _appEvents = inject(AppEvents);

  protected readSize(): void {
    const { innerWidth, innerHeight } = window;
    this._windowWidthService.windowWidth = innerWidth;
    this._appEvents.emit('resize.getWindowSize', { innerWidth, innerHeight });
  }
}
