import { Injectable, inject } from '@angular/core';
import { PHONE_SHELL } from '../shell/phone-shell';

/** The fields by which two saved schools count as the same. */
export interface SchoolIdentity {
  username: string;
  serverUrl: string;
  schoolId?: string | number | null;
  name?: string;
}

/** Passwords of saved schools, in the phone's protected store; a browser keeps none. */
@Injectable({ providedIn: 'root' })
export class RememberedPasswords {
  private readonly _credentials = inject(PHONE_SHELL)?.credentials;

  get(school: SchoolIdentity): Promise<string | null> {
    return this._attempt((credentials) => credentials.get(keyOf(school)));
  }

  async set(school: SchoolIdentity, password: string): Promise<void> {
    await this._attempt((credentials) => credentials.set(keyOf(school), password));
  }

  async remove(school: SchoolIdentity): Promise<void> {
    await this._attempt((credentials) => credentials.remove(keyOf(school)));
  }

  /** A store that refuses costs the user some typing, not the sign-in. */
  private async _attempt<T>(action: (credentials: NonNullable<typeof this._credentials>) => Promise<T>) {
    try {
      return this._credentials ? await action(this._credentials) : null;
    } catch {
      console.warn("The phone's credential store did not answer");
      return null;
    }
  }
}

function keyOf({ serverUrl, username, schoolId, name }: SchoolIdentity): string {
  return JSON.stringify([serverUrl, username, schoolId == null ? (name ?? '') : String(schoolId)]);
}
