/** Tells whether what a form edits in place differs from what was loaded, or saved last. */
export class Draft {
  private _saved: string | undefined;

  constructor(private readonly _read: () => unknown) {}

  get isChanged(): boolean {
    return this.now !== this._saved;
  }

  /** To be noted when a save begins, as more may be typed before it has ended. */
  get now(): string | undefined {
    // A field that was typed in and emptied is as empty as before.
    return JSON.stringify(this._read(), (_member, value: unknown) => (value === '' ? undefined : (value ?? undefined)));
  }

  /** Called with the form's start, and after a save. */
  settle(saved = this.now): void {
    this._saved = saved;
  }
}
