import { PhoneShell } from '../shell/phone-shell';

const OPENED = ['http:', 'https:', 'tel:'];

/** A server's address in the form in which it may be opened, as a page or a telephone number; null for any other. */
export function safeLink(address: unknown): string | null {
  const url = typeof address === 'string' && URL.canParse(address) ? new URL(address) : null;
  return url && OPENED.includes(url.protocol) ? url.href : null;
}

/** A picture's address as a style takes it, quoted; beside the web, pictures may lie in the text itself or be our own. */
export function safePicture(address: unknown): string | null {
  if (typeof address !== 'string' || !address.trim() || !URL.canParse(address, document.baseURI)) return null;
  const { href, protocol } = new URL(address, document.baseURI);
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
