import { NgZone, inject } from '@angular/core';

/** Waits for one thing at a time, without having the window drawn. Made where a service's fields are set. */
export class CallTimer {
  private readonly _zone = inject(NgZone);
  private _id: ReturnType<typeof setInterval> | undefined;

  every(period: number, act: () => void): void {
    this.stop();
    this._id = this._zone.runOutsideAngular(() => setInterval(act, period));
  }

  after(wait: number, act: () => void): void {
    this.every(wait, () => {
      this.stop();
      act();
    });
  }

  stop(): void {
    clearInterval(this._id);
  }
}
