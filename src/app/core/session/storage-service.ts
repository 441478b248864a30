import { Injectable } from '@angular/core';
import { readRaw, removeRaw, writeRaw } from '../store/browser-storage';

/** One of the browser's stores; values are kept as JSON text under the bare key. */
export interface StorageWrapper {
  set(key: string, value: unknown): void;
  /** The value, or undefined when there is none. */
  get<T = unknown>(key: string): T | undefined;
  remove(key: string): void;
}

/** A session value that is no JSON was written by hand: it is taken as it stands. */
function SessionStorageFactory(): StorageWrapper {
  return wrapper('sessionStorage', (raw) => {
    console.warn('Unable to parse a sessionStorage value: the value is not a JSON string >>', raw);
    return raw;
  });
}

function LocalStorageFactory(): StorageWrapper {
  return wrapper('localStorage', () => undefined);
}

function wrapper(kind: 'sessionStorage' | 'localStorage', unreadable: (raw: string) => unknown): StorageWrapper {
  return {
    // A value without a JSON form, such as undefined, would come back as the text "undefined".
    set: (key, value) => {
      const text = JSON.stringify(value);
      if (text === undefined) removeRaw(kind, key);
      else writeRaw(kind, key, text);
    },
    get: <T>(key: string) => {
      const raw = readRaw(kind, key);
      if (raw === null) return undefined;
      try {
        return JSON.parse(raw) as T;
      } catch {
        return unreadable(raw) as T | undefined;
      }
    },
    remove: (key) => removeRaw(kind, key),
  };
}

/** The way to both stores for every service. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  readonly sessionStorage = SessionStorageFactory();
  readonly localStorage = LocalStorageFactory();
}
