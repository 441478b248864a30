/** Whether a key press is one of these combinations ("Shift+Delete"), or has one of them as its name or its code. */
export function isOneOf(event: KeyboardEvent, combinations: string[]): boolean {
  const { shiftKey, ctrlKey, altKey, metaKey, key, code } = event;
  const held = [shiftKey && 'Shift', ctrlKey && 'Ctrl', altKey && 'Alt', metaKey && 'Meta'].filter(Boolean);
  return [[...held, key].join('+'), key, code].some((name) => combinations.includes(name));
}

/** What is typed into a field is the field's, and Enter presses the button or link that has the focus. */
export function belongsToTarget({ target, key }: KeyboardEvent): boolean {
  if (!(target instanceof Element)) return false;
  if (target.closest('input, textarea, select, [contenteditable], [role=combobox], [role=listbox]')) return true;
  return key === 'Enter' && !!target.closest('button, a[href], [role=button], [role=tab]');
}
