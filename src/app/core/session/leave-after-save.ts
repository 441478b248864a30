import { DestroyRef, Injectable, NgZone, inject } from '@angular/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { reportFault } from '../faults/faults';
import { Action } from '../flow/action';
import { SessionRenewal } from './session-renewal';

interface Way {
  isLost: () => boolean;
  go: () => unknown;
  /** Asks whether to leave what is not saved. */
  ask: () => void;
}

/** How long somebody waits for a save before they are asked, in milliseconds. */
const PATIENCE = 5_000;
/** A save that takes no longer is not worth a message. */
const SHORT = 300;
/** So long a dialog takes to note that its fields are saved. */
const NOTING = 50;

const PRESSES = ['pointerup', 'click', 'keydown', 'popstate', 'hashchange'];

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/** Whoever leaves while a save runs leaves when it has worked, by the way that they have chosen last. */
@Injectable({ providedIn: 'root' })
export class LeaveAfterSave {
  private readonly _notificationService = inject(NotificationService);
  private readonly _sessionRenewal = inject(SessionRenewal);
  private _way: Way | null = null;
  private _isWaiting = false;
  /** A press is being handled, so the way that is asked for is its user's choice. */
  private _isPressed = false;

  constructor() {
    const life = new AbortController();
    const notePress = () => {
      this._isPressed = true;
      setTimeout(() => (this._isPressed = false));
    };
    inject(NgZone).runOutsideAngular(() => {
      for (const press of PRESSES) window.addEventListener(press, notePress, { capture: true, signal: life.signal });
    });
    inject(DestroyRef).onDestroy(() => life.abort());
  }

  /** While somebody waits, the save itself leads nowhere. Another way that they choose takes the place of the first. */
  isOverruled(): boolean {
    if (this._way && !this._isPressed) return true;
    this._way = null;
    return false;
  }

  /** Gives false when there is no save to wait for. */
  takes(way: Way): boolean {
    if (!Action.isAnySaving) return false;
    this._way = way;
    if (!this._isWaiting) void this._wait();
    return true;
  }

  private async _wait(): Promise<void> {
    this._isWaiting = true;
    const text = 'FORM.STILL_SAVING';
    const message = { type: 'warning', text, title: text, options: { disableTimeOut: true } } as const;
    const toast = pause(SHORT).then(() => this._way && this._notificationService.showNotification(message));
    await Promise.race([Action.allSaved(), pause(PATIENCE)]);
    if (this._way?.isLost()) await pause(NOTING);
    void toast.then((shown) => shown?.toastRef.manualClose());
    const way = this._way;
    this._way = null;
    this._isWaiting = false;
    // Whoever has to sign in again over the page stays there.
    if (!way || this._sessionRenewal.isOpen) return;
    if (way.isLost()) way.ask();
    else await Promise.resolve().then(way.go).catch(reportFault);
  }
}
