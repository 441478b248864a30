/** Days for which a choice is remembered. */
export const TEN_YEARS = 3650;

export function readCookie(name: string): string | undefined {
  const pair = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${name}=`));
  const value = pair?.slice(name.length + 1);
  try {
    return value && decodeURIComponent(value);
  } catch {
    return value;
  }
}

/** Without a positive number of days it lasts until the browser closes. */
export function writeCookie(name: string, value: string | number, days = 0): void {
  document.cookie = `${name}=${encodeURIComponent(value)}; path=/${days > 0 ? `; max-age=${days * 86_400}` : ''}`;
}

export function removeCookie(name: string): void {
  document.cookie = `${name}=; path=/; max-age=0`;
}

export function toggleCookie(name: string, isSet: boolean, days?: number): void {
  if (isSet) writeCookie(name, 1, days);
  else removeCookie(name);
}
