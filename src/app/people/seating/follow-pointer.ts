interface PointerSteps {
  start: () => void;
  move: (event: PointerEvent) => void;
  /** Without an event the system has taken the pointer away. */
  end: (event: PointerEvent | null) => void;
  /** The pointer was lifted where it was pressed. */
  click?: () => void;
}

/** Pixels that a hand moves while it only clicks. */
const TREMBLE = 3;

/** A button that was dragged along with its table is not meant to be pressed. */
function swallowClick(): void {
  const stop = (event: Event) => event.stopPropagation();
  window.addEventListener('click', stop, { capture: true });
  setTimeout(() => window.removeEventListener('click', stop, { capture: true }));
}

/** Follows a pressed mouse button, finger or pen until it is lifted. */
export function followPointer(press: PointerEvent, steps: PointerSteps, startsAtOnce = false): void {
  const listeners = new AbortController();
  let isDragged = startsAtOnce;
  if (startsAtOnce) steps.start();

  const on = (name: 'pointermove' | 'pointerup' | 'pointercancel', handle: (event: PointerEvent) => void) =>
    window.addEventListener(name, (event) => event.pointerId === press.pointerId && handle(event), {
      signal: listeners.signal,
    });

  // Safari selects what lies on the way, though the press began where nothing can be selected.
  window.addEventListener('selectstart', (event) => event.preventDefault(), { signal: listeners.signal });
  on('pointermove', (event) => {
    if (!isDragged) {
      if (Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) < TREMBLE) return;
      isDragged = true;
      steps.start();
    }
    steps.move(event);
  });
  on('pointerup', (event) => {
    listeners.abort();
    if (!isDragged) return steps.click?.();
    steps.end(event);
    swallowClick();
  });
  on('pointercancel', () => {
    listeners.abort();
    if (isDragged) steps.end(null);
  });
}
