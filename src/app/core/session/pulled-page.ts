import { NgZone, inject } from '@angular/core';
import { BlockedTransitionService } from './blocked-transition-service';

/** Milliseconds after a key or a touch in which a page has noted what has changed. */
const NOTING = 100;

/** On a phone, pulling a page down at its top loads it anew: not while that would lose what is typed. */
export function keepPulledPage(): void {
  const blockedTransitionService = inject(BlockedTransitionService);
  let timer: ReturnType<typeof setTimeout>;
  const look = () => {
    const { style } = document.documentElement;
    style.overscrollBehaviorY = blockedTransitionService.holdsWork ? 'none' : '';
  };
  const follow = () => {
    clearTimeout(timer);
    timer = setTimeout(look, NOTING);
  };
  inject(NgZone).runOutsideAngular(() => {
    for (const kind of ['input', 'touchend']) window.addEventListener(kind, follow, true);
  });
}
