const fieldOf = (row: Element) => row.querySelector<HTMLInputElement>('.l-add-marks__input');

export type Direction = 'next' | 'previous';

/** The mark field of the next learner, or of the one before; locked marks are passed over. */
export function fieldBeside(field: Element, direction: Direction): HTMLInputElement | null {
  const follow = (row: Element | null | undefined) =>
    (direction === 'next' ? row?.nextElementSibling : row?.previousElementSibling) ?? null;
  let row = follow(field.closest('.l-register__trow'));
  while (row && fieldOf(row)?.disabled) row = follow(row);
  return row && fieldOf(row);
}

export function focusField(field: HTMLInputElement | null): void {
  if (!field) return;
  field.focus({ preventScroll: true });
  field.select();
  const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches;
  field.closest('.l-register__trow')?.scrollIntoView?.({ block: 'nearest', behavior: isCalm ? 'instant' : 'smooth' });
}
