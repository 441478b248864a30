export const MARK_FIELD = '.l-add-marks__input';

const fieldOf = (row: Element) => row.querySelector<HTMLInputElement>(MARK_FIELD);

export type Direction = 'next' | 'previous';

/** The mark field of the next learner, or of the one before; locked marks are passed over. */
export function fieldBeside(field: Element, direction: Direction): HTMLInputElement | null {
  const follow = (row: Element | null | undefined) =>
    (direction === 'next' ? row?.nextElementSibling : row?.previousElementSibling) ?? null;
  let row = follow(field.closest('.l-register__trow'));
  while (row && fieldOf(row)?.disabled) row = follow(row);
  return row && fieldOf(row);
}

/** The learner's name, from which Tab leads on to the row's other buttons and back to its mark. */
export function buttonBeside(field: Element): HTMLElement | null {
  return field.closest('.l-register__trow')?.querySelector<HTMLElement>('.name') ?? null;
}

/** What was typed into one field counts for another, which receives it as from the keyboard. */
export function typeInto(field: HTMLInputElement, data: string): void {
  const typing = new InputEvent('beforeinput', { data, inputType: 'insertText', cancelable: true });
  if (!field.dispatchEvent(typing)) return;
  field.value = data;
  field.dispatchEvent(new InputEvent('input', { data, inputType: 'insertText' }));
}

export function focusField(field: HTMLInputElement | null): void {
  if (!field) return;
  field.focus({ preventScroll: true });
  field.select();
  const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches;
  field.closest('.l-register__trow')?.scrollIntoView?.({ block: 'nearest', behavior: isCalm ? 'instant' : 'smooth' });
}
