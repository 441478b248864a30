import type Squire from 'squire-rte';

/** An editor in its owner's hand: remembers where the caret was, and writes there. */
export class EditorHandle {
  private _range: Range | null = null;

  constructor(private readonly _editor: Squire) {}

  get html(): string {
    return this._editor.getHTML();
  }

  saveRange(): void {
    this._range = this._editor.getSelection();
  }

  restoreRange(): void {
    this._editor.focus();
    if (this._range) this._editor.setSelection(this._range);
  }

  insertText(text: string): void {
    this._editor.insertPlainText(text, false);
  }
}
