import { PhoneShell } from '../shell/phone-shell';

const OPENED = ['http:', 'https:', 'tel:'];

/** An address taken apart, or null for what is none. The phones of a few years ago lack `URL.parse` and `URL.canParse`. */
export function parseUrl(address: unknown, base?: string): URL | null {
  try {
    return typeof address === 'string' && address.trim() ? new URL(address, base) : null;
  } catch {
    return null;
  }
}

/** A server's address in the form in which it may be opened, as a page or a telephone number; null for any other. */
export function safeLink(address: unknown): string | null {
  const url = parseUrl(address);
  return url && OPENED.includes(url.protocol) ? url.href : null;
}

/** A picture's address as a style takes it, quoted; beside the web, pictures may lie in the text itself or be our own. */
export function safePicture(address: unknown): string | null {
  const url = parseUrl(address, document.baseURI);
  if (!url) return null;
  const { href, protocol } = url;
  if (!['http:', 'https:'].includes(protocol) && !/^data:image\//i.test(href)) return null;
  return `url("${href.replace(/["\\\n]/g, encodeURIComponent)}")`;
}

/** Opens a server's address beside the client, which the opened page can't reach; in the phone shell outside the app. */
export function openSafely(address: unknown, shell?: PhoneShell | null): void {
  const link = safeLink(address);
  if (!link) return;
  if (shell) shell.openInSystemBrowser(link);
  else window.open(link, '_blank', 'noopener,noreferrer');
}

/**
 * The same for an address that has to be asked for first. Call it in the tap itself, before any `await`: browsers block
 * a window that opens later, so it opens empty and waits. It closes again when no address comes; a failure rejects.
 */
export async function openSafelyLater(getAddress: () => Promise<unknown>, shell?: PhoneShell | null): Promise<void> {
  const waiting = shell ? null : window.open('', '_blank');
  if (!waiting) return openSafely(await getAddress(), shell);
  waiting.opener = null;
  let link: string | null = null;
  try {
    link = safeLink(await getAddress());
  } finally {
    if (!link) waiting.close();
  }
  if (!link || waiting.closed) return;
  // A link of the window's own, unlike a change of its address, can keep ours from the other site.
  Object.assign(waiting.document.createElement('a'), { href: link, rel: 'noreferrer' }).click();
}
