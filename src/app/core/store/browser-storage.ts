/** The browser's two stores, with a stand-in in memory where the browser forbids them or has no room left. */
type Kind = 'sessionStorage' | 'localStorage';

const memory: Record<Kind, Map<string, string>> = { sessionStorage: new Map(), localStorage: new Map() };

export function readRaw(kind: Kind, key: string): string | null {
  const kept = memory[kind].get(key);
  if (kept !== undefined) return kept;
  try {
    return window[kind].getItem(key);
  } catch {
    return null;
  }
}

/** Gives false when the value won't outlive the page. */
export function writeRaw(kind: Kind, key: string, text: string): boolean {
  try {
    window[kind].setItem(key, text);
    memory[kind].delete(key);
    return true;
  } catch {
    memory[kind].set(key, text);
    return false;
  }
}

export function removeRaw(kind: Kind, key: string): void {
  memory[kind].delete(key);
  try {
    window[kind].removeItem(key);
  } catch {
    // A forbidden store holds nothing to remove.
  }
}

/** The value behind a JSON text; a text that is no JSON gives nothing. */
export function readJson(kind: Kind, key: string): unknown {
  const raw = readRaw(kind, key);
  if (raw === null) return undefined;
  try {
    return JSON.parse(raw);
  } catch {
    return undefined;
  }
}
