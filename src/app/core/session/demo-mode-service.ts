import { Injectable, inject } from '@angular/core';
import { StorageService } from './storage-service';

/** Whether the client answers its own calls from the demo school; kept over a reload. */
@Injectable({ providedIn: 'root' })
export class DemoModeService {
  private readonly _sessionStorage = inject(StorageService).sessionStorage;
  private _isDemoMode = false;
  private _demoModeUser: string | null = null;

  get isDemoMode(): boolean {
    return this._isDemoMode;
  }

  /** The login name of the demo role: "parent", "employee" or "learner". */
  get demoModeUser(): string | null {
    return this._demoModeUser;
  }

  initDemoModeFromStorage(): void {
    this._isDemoMode = this._sessionStorage.get('demoMode') === true;
    this._demoModeUser = this._sessionStorage.get<string>('demoModeUser') ?? null;
  }

  enableDemoMode(): void {
    this._setDemoMode(true);
  }

  disableDemoMode(): void {
    this._setDemoMode(false);
  }

  setDemoModeUser(name: string | null): void {
    this._sessionStorage.set('demoModeUser', name);
    this._demoModeUser = name;
  }

  resetDemoMode(): void {
    this.disableDemoMode();
    this.setDemoModeUser(null);
  }

  private _setDemoMode(isDemoMode: boolean): void {
    this._sessionStorage.set('demoMode', isDemoMode);
    this._isDemoMode = isDemoMode;
  }
}
