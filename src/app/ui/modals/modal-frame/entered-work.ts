/** These have controls of their own within. */
const COMPOSED = 'b-select, b-date-time-select';

/** Notices the fields of a dialog that the user enters something in, and tells whether closing it would lose any of that. */
export class EnteredWork {
  /** The fields that were used, with what they held before. */
  private readonly _before = new Map<Element, string>();

  constructor(private readonly _dialog: HTMLElement) {
    const note = ({ target }: Event) => {
      const field = fieldOf(target as Element);
      if (field && !this._before.has(field)) this._before.set(field, valueOf(field));
    };
    // A screen reader's press has no pointer.
    for (const kind of ['pointerdown', 'mousedown', 'keydown', 'beforeinput'])
      _dialog.addEventListener(kind, note, true);
  }

  /** A form may have been saved and drawn anew since: what counts is what stands there now. */
  get isUnsaved(): boolean {
    return [...this._before].some(
      ([field, before]) => field.isConnected && isToBeSaved(field) && valueOf(field) !== before,
    );
  }

  /** What stands there has been saved, unless a next step lies over it. */
  settle(): void {
    if (this._dialog.closest('[inert]')) return;
    for (const field of this._before.keys()) this._before.set(field, valueOf(field));
  }
}

function fieldOf(target: Element): Element | null {
  const control = target.closest('label')?.control ?? target;
  return control.closest(COMPOSED) ?? control.closest('input, textarea, select, [contenteditable]');
}

/** A long text always is. Of the other fields, those of a form that is submitted, unless that only searches or picks. */
function isToBeSaved(field: Element): boolean {
  const form = field.closest('form');
  if (form?.getAttribute('role') === 'search') return false;
  return field.matches('textarea, [contenteditable]') || !!form?.querySelector('[type="submit"]');
}

function valueOf(field: Element): string {
  if (field.matches('[contenteditable]')) return field.textContent.trim();
  const labels = [...field.querySelectorAll('.ng-value')].map((label) => label.textContent);
  const controls = field.matches(COMPOSED) ? field.querySelectorAll('select, .field__proof') : [field];
  return [...labels, ...[...controls].map(stateOf)].join('\n');
}

function stateOf(control: Element): string {
  if (control instanceof HTMLSelectElement) return [...control.selectedOptions].map(({ text }) => text).join();
  const { checked, value } = control as HTMLInputElement;
  return checked ? `✓${value}` : value.trim();
}
