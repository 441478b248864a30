import { Injectable, inject } from '@angular/core';
import { RouteClassService } from '../routing/route-class-service';
import { PHONE_SHELL, onShellEvent } from '../shell/phone-shell';
import { DemoModeService } from './demo-mode-service';
import { StatusService } from './status-service';
import { UserService } from './user-service';

/** Sends the regular reports while somebody is signed in, and knows whether the client is in view. */
@Injectable({ providedIn: 'root' })
export class UpdateStatus {
  private readonly _statusService = inject(StatusService);
  private readonly _userService = inject(UserService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _shell = inject(PHONE_SHELL);
  private readonly _silentStates = (document.body.getAttribute('request-stop') ?? '').split(' ');
  /** Seconds between two reports. */
  private _interval = Number(document.body.getAttribute('timeout') ?? 60);
  private _timer?: ReturnType<typeof setTimeout>;
  private _lastReport?: number;
  private _leftAt?: number;

  start(): void {
    const leave = () => (this._leftAt = Date.now());
    const comeBack = () => this._comeBack();
    if (this._shell) {
      onShellEvent('pause', leave);
      onShellEvent('resume', comeBack);
    } else {
      window.addEventListener('blur', leave);
      window.addEventListener('focus', comeBack);
    }
    // This comes after the first page, which may have been left by then.
    if (document.hidden) leave();
    this._userService.user$.subscribe((user) => {
      if (!user) return;
      // The sign-in itself has reported.
      this._lastReport = Date.now();
      this._setTimer();
    });
    this._setTimer();
    // However seldom the school wants reports, no lesson is shown for long that is over.
    setInterval(() => this._statusService.hasBellRung && this._tick(), 60_000);
  }

  private _setTimer(): void {
    clearTimeout(this._timer);
    this._interval = this._userService.user?.miscellaneous.status_interval || this._interval;
    this._timer = setTimeout(() => this._tick(), this._interval * 1000);
  }

  private _tick(): void {
    const isSilent = this._silentStates.includes(this._routeClassService.firstPartOfCurrentState);
    if (this._userService.user && !isSilent && !this._demoModeService.isDemoMode) this._report();
    this._setTimer();
  }

  private _report(): void {
    const inBackground = !this._shell && this._userService.user?.miscellaneous.status_in_background;
    if (this._leftAt !== undefined && !inBackground) return;
    this._lastReport = Date.now();
    void this._statusService.uploadStatus(this._leftAt === undefined ? 0 : secondsSince(this._leftAt));
  }

  private _comeBack(): void {
    this._leftAt = undefined;
    const isLate = this._lastReport !== undefined && secondsSince(this._lastReport) > this._interval;
    if ((isLate || this._statusService.hasBellRung) && this._userService.user) this._tick();
  }
}

function secondsSince(time: number): number {
  return Math.ceil((Date.now() - time) / 1000);
}
