/**
 * Everything that stands beside the dialogs' host: while a dialog is open, no key or screen reader reaches it, and
 * the backdrop takes the clicks. `inert` would do all that, but has the browser work out the styles of the whole
 * page anew, on opening and again on closing: a fifth of a second over a large register on a slow device.
 */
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
      if (part === this._host || this._covered.has(part) || part.hasAttribute('aria-hidden')) continue;
      // Browsers go on reading out a part that is hidden while it has the focus, so the dialog takes that first.
      if (part.contains(document.activeElement)) part.addEventListener('focusout', this._hide);
      else part.setAttribute('aria-hidden', 'true');
      part.addEventListener('focus', this._turnAway, true);
      this._covered.add(part);
    }
  }

  uncover(): void {
    this._arrivals.disconnect();
    for (const part of this._covered) {
      part.removeAttribute('aria-hidden');
      part.removeEventListener('focus', this._turnAway, true);
      part.removeEventListener('focusout', this._hide);
    }
    this._covered.clear();
  }

  private readonly _hide = (event: Event): void => {
    const { currentTarget, relatedTarget: next } = event as FocusEvent;
    const part = currentTarget as Element;
    if (!part.contains(next as Node | null)) part.setAttribute('aria-hidden', 'true');
  };

  /**
   * The focus goes back to where it was in the top dialog, or to that dialog as a whole. Until a dialog has taken it from
   * the page, it still follows what is typed there.
   */
  private readonly _turnAway = (event: Event): void => {
    const { currentTarget, target, relatedTarget: left } = event as FocusEvent;
    if (left instanceof Node && (currentTarget as Element).contains(left)) return;
    event.stopPropagation();
    const top = this._host.querySelector<HTMLElement>(':scope > :not([inert]) > [role="dialog"]');
    (target as HTMLElement).blur();
    (left instanceof HTMLElement && top?.contains(left) ? left : top)?.focus({ preventScroll: true });
  };
}
