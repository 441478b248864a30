import { DestroyRef, Injectable, NgZone, inject } from '@angular/core';
import { NotificationService } from '../notifications/notification-service';

/** Milliseconds without a key after which nobody is typing any more. */
const PAUSE = 1_000;

/** A dialog that opens by itself waits for it: else it would take the keys of whoever is typing, and a blank answer it. */
@Injectable({ providedIn: 'root' })
export class TypingPause {
  private readonly _notificationService = inject(NotificationService);
  private _lastKey = -Infinity;

  constructor() {
    const life = new AbortController();
    const note = () => (this._lastKey = performance.now());
    inject(NgZone).runOutsideAngular(() => {
      for (const kind of ['keydown', 'input']) {
        window.addEventListener(kind, note, { capture: true, signal: life.signal });
      }
    });
    inject(DestroyRef).onDestroy(() => life.abort());
  }

  /** Until then a message beside the work tells what is coming. Keys before `since` may be what has called for it. */
  async wait(title: string, text: string, since = -Infinity): Promise<void> {
    if (!this._left || this._lastKey < since) return;
    const options = { disableTimeOut: true };
    const message = this._notificationService.showNotification({ type: 'warning', title, text, options });
    while (this._left) await new Promise((resolve) => setTimeout(resolve, this._left));
    void message.then(({ toastRef }) => toastRef.manualClose());
  }

  private get _left(): number {
    return Math.max(0, this._lastKey + PAUSE - performance.now());
  }
}
