export type Press = MouseEvent | TouchEvent;

const VIBRATION_MS = 100;

export function isFinger(event: Press): event is TouchEvent {
  return 'touches' in event;
}

export function isPrimary(event: Press): boolean {
  return isFinger(event) || event.button === 0;
}

export function pointOf(event: Press): { x: number; y: number } {
  const { clientX = 0, clientY = 0 } = (isFinger(event) ? (event.touches[0] ?? event.changedTouches[0]) : event) ?? {};
  return { x: clientX, y: clientY };
}

export function vibrate(): void {
  // A browser refuses, and complains, until the page has been tapped once.
  if (navigator.userActivation?.hasBeenActive !== false) navigator.vibrate?.(VIBRATION_MS);
}

interface Follower {
  onMove?: (event: Press) => void;
  /** Also when the system takes the touch away. */
  onRelease?: (event: Press) => void;
}

/**
 * Follows a press anywhere in the document until it is let go. That, the function it gives, or the end of `life` aborts
 * the signal that it gives.
 */
export function follow(
  press: Press,
  life: AbortSignal,
  { onMove, onRelease }: Follower,
): { signal: AbortSignal; stop: () => void } {
  const controller = new AbortController();
  const { signal } = controller;
  const stop = () => controller.abort();
  const listen = (type: string, handler: (event: Press) => void, passive: boolean) =>
    document.addEventListener(type, (event) => handler(event as Press), { signal, passive, capture: true });

  life.addEventListener('abort', stop, { signal });
  listen(isFinger(press) ? 'touchmove' : 'mousemove', (event) => onMove?.(event), true);
  for (const type of isFinger(press) ? ['touchend', 'touchcancel'] : ['mouseup']) {
    const release = (event: Press) => {
      stop();
      onRelease?.(event);
    };
    listen(type, release, false);
  }
  return { signal, stop };
}

interface Limits {
  ms: number;
  /** Pixels on either axis. */
  threshold: number;
}

/** The pointer has moved too far, or a second finger has come. */
function hasStrayed(press: Press, event: Press, threshold: number): boolean {
  const [start, now] = [pointOf(press), pointOf(event)];
  const fingers = isFinger(event) ? event.touches.length + (event.type === 'touchmove' ? 0 : 1) : 1;
  return fingers > 1 || Math.max(Math.abs(now.x - start.x), Math.abs(now.y - start.y)) > threshold;
}

/** Calls `onActivate` when the press has been held still for long enough. */
export function longPress(press: Press, { ms, threshold }: Limits, life: AbortSignal, onActivate: () => void): void {
  const watch = follow(press, life, { onMove: (event) => hasStrayed(press, event, threshold) && watch.stop() });
  const timer = setTimeout(() => {
    watch.stop();
    onActivate();
  }, ms);
  watch.signal.addEventListener('abort', () => clearTimeout(timer));
}

/** Calls `onTap` when the press is let go soon and in place, and `scroller` has stood still. */
export function tap(press: Press, limits: Limits, scroller: Element, life: AbortSignal, onTap: () => void): void {
  const watch = follow(press, life, {
    onMove: (event) => hasStrayed(press, event, limits.threshold) && watch.stop(),
    onRelease: (event) => {
      const isLate = event.timeStamp - press.timeStamp > limits.ms;
      if (isLate || event.type === 'touchcancel' || hasStrayed(press, event, limits.threshold)) return;
      // No click follows, which would fall on the dialog that the tap opens.
      if (event.cancelable) event.preventDefault();
      onTap();
    },
  });
  scroller.addEventListener('scroll', watch.stop, { signal: watch.signal, passive: true });
}
