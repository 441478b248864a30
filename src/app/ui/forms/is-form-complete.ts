const REACHABLE = 'input, select, textarea, button';

/** Whether a form may be sent. If not, each field says what it lacks, and the first of them gets the focus. */
export function isFormComplete(form: HTMLFormElement): boolean {
  if (form.checkValidity()) return true;
  const wrong = form.querySelector<HTMLElement>(':is(input, select, textarea):invalid');
  const controls = [...(wrong?.closest('.field')?.querySelectorAll<HTMLElement>(REACHABLE) ?? [])];
  (controls.find((control) => control.tabIndex >= 0) ?? wrong)?.focus();
  return false;
}
