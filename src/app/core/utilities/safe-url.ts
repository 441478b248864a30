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
