import { Injectable, inject } from '@angular/core';
import { StorageService } from './storage-service';

const TOKEN_KEY = 'aToken';

/** Keeps the token of the session over a reload of the page. */
@Injectable({ providedIn: 'root' })
export class AuthTokenService {
  private readonly _sessionStorage = inject(StorageService).sessionStorage;

  getToken(): string | undefined {
    return this._sessionStorage.get<string>(TOKEN_KEY);
  }

  setToken(token: string | undefined): void {
    this._sessionStorage.set(TOKEN_KEY, token);
  }

  clearToken(): void {
    this._sessionStorage.remove(TOKEN_KEY);
  }

  isTokenPresent(): boolean {
    return !!this.getToken();
  }
}
