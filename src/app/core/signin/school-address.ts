import { parseUrl } from '../utilities/safe-url';

/** The origin of a school server's address; null when it is no address that passwords may be sent to. */
export function schoolOrigin(address: unknown, isLocalhost: boolean | null): string | null {
  const url = /^https?:\/\/[^/]+\//i.test(String(address)) ? parseUrl(address) : null;
  if (!url || url.username || url.password) return null;
  return url.protocol === 'https:' || isLocalhost ? url.origin : null;
}

/** Whether an origin lies under a domain, compared by whole labels. */
export function isWithinDomain(origin: string, domain: string): boolean {
  const host = new URL(origin).hostname;
  return host === domain || host.endsWith(`.${domain}`);
}

/** An id out of an address or a record as the server takes it: a whole number, or null when it is none. */
export function wholeNumber(id: unknown): number | null {
  return /^\d+$/.test(String(id ?? '')) ? Number(id) : null;
}
