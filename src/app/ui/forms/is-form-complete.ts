const REACHABLE = 'input, select, textarea, button';

/** Whether a form may be sent. If not, each field says what it lacks, and the first of them gets the focus. */
export function isFormComplete(form: HTMLFormElement): boolean {
  if (form.checkValidity()) return true;
  const wrong = form.querySelector<HTMLElement>(':is(input, select, textarea):invalid');
  const controls = [...(wrong?.closest('.field')?.querySelectorAll<HTMLElement>(REACHABLE) ?? [])];
  leadTo(controls.find((control) => control.tabIndex >= 0) ?? wrong);
  return false;
}

/** Gives a control the focus, in the middle: there no bar, foot or message hides what its field says. */
export function leadTo(control?: HTMLElement | null): void {
  control?.focus({ preventScroll: true });
  control?.scrollIntoView?.({ block: 'center' });
}
