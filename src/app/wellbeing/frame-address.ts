import { parseUrl } from '../core/utilities/safe-url';

/**
 * A server's address in the form in which a frame may load it: a page on the web, or a file that lies with the client's
 * own. Null for any other, since a `javascript:` address would run as the client.
 */
export function frameAddress(address: unknown, client = document.baseURI): string | null {
  const url = parseUrl(address, client);
  if (!url) return null;
  const { href, protocol } = url;
  return ['http:', 'https:'].includes(protocol) || href.startsWith(new URL('.', client).href) ? href : null;
}
