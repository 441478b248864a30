import { DOCUMENT, DestroyRef, Injectable, inject } from '@angular/core';
import { AppEvents } from '../events/app-events';

const TOPIC = 'quorvelLastUsedFCMTokenUpdate';

/** The tabs of a browser share one push token: a tab that was given another one starts afresh. */
@Injectable({ providedIn: 'root' })
export class OtherTabs {
  private readonly _appEvents = inject(AppEvents);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _window = inject(DOCUMENT).defaultView!;
  private _channel: BroadcastChannel | undefined;
  private _token = '';

  announce(token: string): void {
    this._token = token;
    this._channel ??= this._listen();
    this._channel.postMessage({ token, timestamp: Date.now() });
  }

  private _listen(): BroadcastChannel {
    const channel = new BroadcastChannel(TOPIC);
    channel.onmessage = ({ data }) => {
      if (data?.token !== this._token) this._reloadWhenSafe();
    };
    this._destroyRef.onDestroy(() => channel.close());
    return channel;
  }

  /** Whoever has touched the page may be in the middle of something, which can go over several pages; home ends it. */
  private _reloadWhenSafe(): void {
    const { location, navigator } = this._window;
    if (navigator.userActivation?.hasBeenActive === false) return location.reload();
    this._appEvents.on('state.changeState', ({ state }) => {
      if (state === 'home') location.reload();
    });
  }
}
