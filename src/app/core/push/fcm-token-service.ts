import { Injectable, inject } from '@angular/core';
import { StorageService } from '../session/storage-service';

/** The device's push token, and the one that the school accepted last. Both outlive a sign-out. */
@Injectable({ providedIn: 'root' })
export class FcmTokenService {
  private readonly _storage = inject(StorageService).localStorage;

  getFCMToken(): string | undefined {
    return this._storage.get<string>('$fcmToken') || undefined;
  }

  setFCMToken(token: string): void {
    this._storage.set('$fcmToken', token);
  }

  getLastFCMToken(): string | undefined {
    return this._storage.get<string>('$fcmLastToken') || undefined;
  }

  setLastFCMToken(token: string): void {
    this._storage.set('$fcmLastToken', token);
  }

  rememberCurrentFCMToken(): void {
    const token = this.getFCMToken();
    if (token) this.setLastFCMToken(token);
  }
}
