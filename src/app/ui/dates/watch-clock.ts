import { DestroyRef, NgZone, inject } from '@angular/core';

/** How often an open page looks at the clock, in milliseconds. */
const PAUSE = 60_000;

/** Has a page that may stand open over night look at the clock: each minute, and when somebody comes back to it. */
export function watchClock(look: () => unknown): void {
  const zone = inject(NgZone);
  const life = new AbortController();
  const { signal } = life;
  const lookIfSeen = () => document.hidden || zone.run(look);
  zone.runOutsideAngular(() => {
    document.addEventListener('visibilitychange', lookIfSeen, { signal });
    window.addEventListener('focus', lookIfSeen, { signal });
    const timer = setInterval(lookIfSeen, PAUSE);
    signal.addEventListener('abort', () => clearInterval(timer));
  });
  inject(DestroyRef).onDestroy(() => life.abort());
}
