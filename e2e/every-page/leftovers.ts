import type { Page } from '@playwright/test';

interface Records {
  /** What each service that exists was made from, and the service. */
  records?: Map<{ name?: string }, { value?: unknown } | null>;
}

declare const ng: {
  getInjector(element: Element): unknown;
  ɵgetInjectorResolutionPath(injector: unknown): Records[];
};

/** Where the client's shared services hold text or numbers that match, as "UserService.data.user.id: 200001". */
export function heldByServices(page: Page, mark: RegExp): Promise<string[]> {
  return page.evaluate((mark) => {
    const injector = ng.getInjector(document.querySelector('app-root > ui-view')!);
    const services = new Map<unknown, string>();
    const seen = new Set<unknown>([window, document]);
    for (const { records } of ng.ɵgetInjectorResolutionPath(injector)) {
      for (const [{ name = '' }, record] of records ?? []) {
        if (!(record?.value instanceof Object)) continue;
        services.set(record.value, name.replace(/^_|\d$/g, ''));
        // What is drawn at present hangs on it.
        if (name.includes('ApplicationRef')) seen.add(record.value);
      }
    }
    const found: string[] = [];
    const waiting = [...services].map(([value, path]) => ({ value, path }));
    for (const { value, path } of waiting) {
      if (typeof value === 'string' || typeof value === 'number') {
        if (mark.test(String(value))) found.push(`${path}: ${String(value).slice(0, 60)}`);
      } else if (value instanceof Object && !seen.has(value) && !(value instanceof Node)) {
        seen.add(value);
        const entries = value instanceof Map ? [...value].flat() : value instanceof Set ? [...value] : [];
        entries.forEach((entry, index) => waiting.push({ value: entry, path: `${path}[${index}]` }));
        // A signal is a function that keeps its value under a symbol.
        for (const key of Reflect.ownKeys(value)) {
          const member = Object.getOwnPropertyDescriptor(value, key)!.value;
          // Another service answers for itself.
          if (services.has(member)) continue;
          waiting.push({ value: member, path: `${path}.${String(key)}` });
          if (mark.test(String(key))) found.push(`${path}.${String(key)}`);
        }
      }
    }
    return found;
  }, mark);
}
