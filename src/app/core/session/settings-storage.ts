/*
 * Keeps values as JSON text in local storage, one entry for each pair of setting name and user.
 * Saving and loading build the key with the same function, and a failure in either is logged
 * instead of reaching the caller.
 */
import { Injectable, inject } from '@angular/core';
import { StorageService } from './storage-service';

interface SettingsOwner {
  username?: string | null;
  id?: string | number | null;
}

/** Keeps each user's own settings on the device. */
@Injectable({ providedIn: 'root' })
export class SettingsStorage {
  private readonly _storageService = inject(StorageService);

  load<T>(user: SettingsOwner | null | undefined, name: string): T | null {
    try {
      const text = this._storageService.localStorage.get<string>(settingsKey(user, name));
      // Missing or empty text gives null, just as unreadable JSON does through the catch.
      return text ? (JSON.parse(text) as T) : null;
    } catch (error) {
      console.error('Error loading settings:', error);
      return null;
    }
  }

  /** With a list of fields only those are kept. */
  save(user: SettingsOwner | null | undefined, name: string, value: object | null, fields: string[] = []): void {
    try {
      // Fields that the value lacks are left out. A null value is stored as "null" without a list,
      // but with one the `in` test throws and nothing is written.
      const kept = fields.length
        ? Object.fromEntries(fields.filter((field) => field in value!).map((field) => [field, value![field as never]]))
        : value;
      this._storageService.localStorage.set(settingsKey(user, name), JSON.stringify(kept));
    } catch (error) {
      console.error('Error saving settings:', error);
    }
  }
}

function settingsKey(user: SettingsOwner | null | undefined, name: string): string {
  // The username goes before the id: name "filters" with only id 7 gives "qvr:settings:filters:7".
  return `qvr:settings:${name}:${user?.username || user?.id || 'anon'}`;
}
