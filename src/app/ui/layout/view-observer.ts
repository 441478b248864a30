/** Tells which elements come into view, or within `margin` pixels of it, whichever box or window scrolls. */
export function createViewObserver(
  margin: number,
  onChange: (entries: IntersectionObserverEntry[]) => void,
): IntersectionObserver | null {
  if (!('IntersectionObserver' in window)) return null;
  // The first margin counts where the window scrolls, the second in boxes.
  const margins = { rootMargin: `${margin}px`, scrollMargin: `${margin}px` };
  return new IntersectionObserver(onChange, margins);
}
