/** The origin of a school server's address; null when it is no address that passwords may be sent to. */
export function schoolOrigin(address: unknown, isLocalhost: boolean | null): string | null {
  if (typeof address !== 'string' || !/^https?:\/\/[^/]+\//i.test(address)) return null;
  try {
    const { protocol, origin, username, password } = new URL(address);
    const isSafe = protocol === 'https:' || (protocol === 'http:' && isLocalhost === true);
    return isSafe && !username && !password ? origin : null;
  } catch {
    return null;
  }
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
