import { DestroyRef, Injectable, NgZone, inject } from '@angular/core';

const ENDS = ['mouseup', 'dragend'];

/** Knows a press from its beginning: Firefox moves the focus before it calls anything `:active`. */
@Injectable({ providedIn: 'root' })
export class PressUnderWay {
  isDown = false;

  constructor() {
    const life = new AbortController();
    const options = { capture: true, signal: life.signal };
    inject(NgZone).runOutsideAngular(() => {
      window.addEventListener('mousedown', () => (this.isDown = true), options);
      for (const name of ENDS) window.addEventListener(name, () => (this.isDown = false), options);
    });
    inject(DestroyRef).onDestroy(() => life.abort());
  }

  /** A click that took the focus away does its own work first, so that an opening dialog does not catch it. */
  ended(): Promise<void> {
    return new Promise((resolve) => {
      const goOn = () => setTimeout(resolve);
      if (!this.isDown) return void goOn();
      const end = new AbortController();
      for (const name of ENDS) {
        window.addEventListener(name, () => (end.abort(), goOn()), { capture: true, signal: end.signal });
      }
    });
  }
}
