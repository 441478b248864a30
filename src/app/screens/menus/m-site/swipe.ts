const MIN_DISTANCE = 80;
const MAX_MILLISECONDS = 600;
/** Here a finger moves something else. */
const NO_SWIPE = '.noSwipe, .swiper, input, textarea, select, button, [contenteditable], [draggable="true"]';

/** Calls back after a quick movement of one finger to the right; gives the function that stops listening. */
export function onSwipeRight(element: HTMLElement, callback: () => void): () => void {
  let start: { x: number; y: number; time: number } | null = null;
  const begin = ({ touches, target, timeStamp }: TouchEvent) => {
    const isFree =
      touches.length === 1 && target instanceof Element && !target.closest(NO_SWIPE) && !isScrolled(target);
    start = isFree ? { x: touches[0].clientX, y: touches[0].clientY, time: timeStamp } : null;
  };
  const end = ({ changedTouches: [touch], timeStamp, defaultPrevented }: TouchEvent) => {
    // Whoever has followed the finger so far has taken its end for themselves.
    if (!start || defaultPrevented) return;
    const distance = touch.clientX - start.x;
    const isLevel = Math.abs(touch.clientY - start.y) < distance / 2;
    const isSwipe = isLevel && distance >= MIN_DISTANCE && timeStamp - start.time <= MAX_MILLISECONDS;
    start = null;
    if (isSwipe) callback();
  };
  element.addEventListener('touchstart', begin, { passive: true });
  element.addEventListener('touchend', end, { passive: true });
  return () => {
    element.removeEventListener('touchstart', begin);
    element.removeEventListener('touchend', end);
  };
}

/** Something around the finger has been moved sideways, and now comes back with it. */
function isScrolled(target: Element): boolean {
  for (let element: Element | null = target; element; element = element.parentElement) {
    if (element.scrollLeft !== 0) return true;
  }
  return false;
}
