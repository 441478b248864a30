const FOCUSABLE = 'a[href], button, input, select, textarea, summary, [tabindex], [contenteditable="true"]';

/** Lets Tab go round inside the box instead of leaving it; what lies over the box, such as a toast, is left alone. */
export function keepTabInside(event: KeyboardEvent, box: HTMLElement): void {
  const focused = document.activeElement;
  if (focused && focused !== document.body && !box.contains(focused)) return;
  const stops = [...box.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    (element) => element.tabIndex >= 0 && !element.matches(':disabled') && element.getClientRects().length > 0,
  );
  const [first, last] = event.shiftKey ? [stops.at(-1), stops[0]] : [stops[0], stops.at(-1)];
  const isInside = stops.includes(focused as HTMLElement);
  if (isInside && focused !== last) return;
  event.preventDefault();
  first?.focus();
}
