/** Keeps what is typed while a form is still on its way, so that the keys neither get lost nor press anything. */
export class TypeAhead {
  private _listening: AbortController | undefined;
  private _text = '';

  start(): void {
    this.take();
    this._listening = new AbortController();
    window.addEventListener('keydown', (event) => this._keep(event), { capture: true, signal: this._listening.signal });
  }

  /** Gives what was typed, and lets the keys go their usual way again. */
  take(): string {
    const text = this._text;
    this._listening?.abort();
    this._text = '';
    return text;
  }

  private _keep(event: KeyboardEvent): void {
    const { key, ctrlKey, metaKey } = event;
    if (ctrlKey || metaKey) return;
    if (key.length === 1) this._text += key;
    else if (key === 'Backspace') this._text = this._text.slice(0, -1);
    else if (key !== 'Enter') return;
    event.preventDefault();
  }
}
