import { Injectable, Injector, inject } from '@angular/core';
import { buildSettings } from '../../../settings';
import { PHONE_SHELL } from '../shell/phone-shell';
import type { PushHandler } from './fcm-service';

/** All of push that is in the first load: it fetches the rest where there is a push service. */
@Injectable({ providedIn: 'root' })
export class PushStart {
  private readonly _injector = inject(Injector);
  private readonly _shell = inject(PHONE_SHELL);

  /** Called once, when the client starts. The client works without push, so a failure is only logged. */
  start(loadHandler: () => Promise<PushHandler>): void {
    if (!(this._shell ? this._shell.push : window.scriptedPush || buildSettings.push.apiKey)) return;
    Promise.all([import('./fcm-service'), loadHandler()])
      .then(([{ FcmService }, handler]) => this._injector.get(FcmService).start(handler))
      .catch((failure) => console.warn('Unable init FCM', failure));
  }
}
