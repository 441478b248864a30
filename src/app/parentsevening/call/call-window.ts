import { Injectable, NgZone, OnDestroy, inject } from '@angular/core';
import { StateService } from '@uirouter/core';
import { reportFault } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { CallTimer } from './call-timer';

const PING_PERIOD = 300_000;
/** Twelve hours. */
const MOST_PINGS = 144;

/** The window of a call: it keeps the session alive while appointments are to come, and closes. */
@Injectable()
export class CallWindow implements OnDestroy {
  private readonly _requestService = inject(RequestService);
  private readonly _stateService = inject(StateService);
  private readonly _zone = inject(NgZone);
  private readonly _pings = new CallTimer();

  keepAlive(): void {
    let sent = 0;
    this._pings.every(PING_PERIOD, () => {
      if (++sent === MOST_PINGS) this._pings.stop();
      this._zone.run(() => this._requestService.getData('other', 'ping').catch(reportFault));
    });
  }

  stopKeepingAlive(): void {
    this._pings.stop();
  }

  /** A browser lets a page close only a window that a page has opened. */
  close(): void {
    window.close();
    if (!window.closed) this._zone.run(() => void this._stateService.go('home'));
  }

  ngOnDestroy(): void {
    this._pings.stop();
  }
}
