import { DOCUMENT, DestroyRef, Injectable, inject } from '@angular/core';
import { AppEvents } from '../events/app-events';
import { BlockedTransitionService } from '../session/blocked-transition-service';

const TOPIC = 'quorvelLastUsedFCMTokenUpdate';

/** The tabs of a browser share one push token: a tab that was given another one starts afresh. */
@Injectable({ providedIn: 'root' })
export class OtherTabs {
  private readonly _appEvents = inject(AppEvents);
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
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

  /** Whoever has touched the page may be typing or marking on it. */
  private _reloadWhenSafe(): void {
    const { location, navigator } = this._window;
    if (navigator.userActivation?.hasBeenActive === false) return location.reload();
    this._appEvents.on('state.changeState', () => {
      if (!this._blockedTransitionService.isTransitionBlocked) location.reload();
    });
  }
}
