/** Everything that stands beside the dialogs' host: while a dialog is open, no key, click or screen reader reaches it. */
export class PageBehind {
  private readonly _covered = new Set<Element>();
  /** Header, menu and footer may arrive under an open dialog. */
  private readonly _arrivals = new MutationObserver(() => this.cover());

  constructor(private readonly _host: HTMLElement) {}

  cover(): void {
    const page = this._host.parentElement;
    if (!page) return;
    this._arrivals.observe(page, { childList: true });
    for (const part of page.children) {
      if (part === this._host || part.hasAttribute('inert')) continue;
      part.setAttribute('inert', '');
      this._covered.add(part);
    }
  }

  uncover(): void {
    this._arrivals.disconnect();
    for (const part of this._covered) part.removeAttribute('inert');
    this._covered.clear();
  }
}
