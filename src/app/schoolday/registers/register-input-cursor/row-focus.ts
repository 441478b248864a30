const fieldOf = (row: Element) => row.querySelector<HTMLInputElement>('.l-add-marks__input');

/** Gives the focus to the mark field of the next learner, or of the one before; locked marks are passed over. */
export function focusRow(field: Element, direction: 'next' | 'previous'): void {
  const follow = (row: Element | null | undefined) =>
    (direction === 'next' ? row?.nextElementSibling : row?.previousElementSibling) ?? null;
  let row = follow(field.closest('.l-register__trow'));
  while (row && fieldOf(row)?.disabled) row = follow(row);
  if (row) focusField(fieldOf(row));
}

export function focusField(field: HTMLInputElement | null): void {
  if (!field) return;
  field.focus({ preventScroll: true });
  field.select();
  const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches;
  field.closest('.l-register__trow')?.scrollIntoView?.({ block: 'nearest', behavior: isCalm ? 'instant' : 'smooth' });
}
