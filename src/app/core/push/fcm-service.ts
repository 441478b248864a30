/*
 * Starts the push layer that fits the platform and deals with the token it gives back. The shell's
 * plug-in comes first, then a script on the window, then the browser's push client. Messages pass
 * through the listener to the handler, while tokens from a start or a refresh meet in _setToken.
 * In a browser the returned promise can stay open until a tap brings the permission question.
 */
import { Injectable, NgZone, inject } from '@angular/core';
import { UIRouter } from '@uirouter/core';
import { buildSettings } from '../../../settings';
import { NotificationService } from '../../ui/notifications/notification-service';
import { AuthTokenService } from '../session/auth-token-service';
import { DemoModeService } from '../session/demo-mode-service';
import { PermissionService } from '../session/permission-service';
import { SessionRenewal } from '../session/session-renewal';
import { UserService } from '../session/user-service';
import { PHONE_SHELL } from '../shell/phone-shell';
import { browserPush } from './browser-push';
import { FcmTokenService } from './fcm-token-service';
import { OtherTabs } from './other-tabs';
import { phonePush } from './phone-push';
import { PushData, PushLayer, PushListener } from './push-layer';
import { TokenUpdate } from './token-update';

export interface PushHandler {
  handleAction(data: PushData): void;
  /** The message is meant for the user who is signed in. */
  isOwn(data: PushData): boolean;
}

/** Keeps the device's push token, lets the school know it, and hands on the messages that arrive. */
@Injectable({ providedIn: 'root' })
export class FcmService {
  private readonly _authTokenService = inject(AuthTokenService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _otherTabs = inject(OtherTabs);
  private readonly _permissionService = inject(PermissionService);
  private readonly _plugin = inject(PHONE_SHELL)?.push;
  private readonly _router = inject(UIRouter);
  private readonly _sessionRenewal = inject(SessionRenewal);
  private readonly _tokens = inject(FcmTokenService);
  private readonly _update = inject(TokenUpdate);
  private readonly _userService = inject(UserService);
  private readonly _zone = inject(NgZone);

  start(handler: PushHandler): Promise<void> {
    const listener: PushListener = {
      onMessage: (message) => {
        const data = message?.data;
        // run() brings the callback into Angular's zone so that views update, and the timeout lets
        // the layer's own callback end before the handler starts.
        if (data && !this._standsAlone) this._zone.run(() => setTimeout(() => handler.handleAction(data)));
      },
      // Before the user is initialized a new token is only kept and announced, without an update
      // to the school.
      onRefresh: (token) => this._zone.run(() => this._setToken(token, this._userService.isUserInitialized)),
      // This also gates the permission question that waits for a tap: on a page that stands alone,
      // a tap leaves it unasked.
      isSignedIn: () =>
        this._authTokenService.isTokenPresent() &&
        !this._demoModeService.isDemoMode &&
        !this._sessionRenewal.isOpen &&
        !this._standsAlone,
      // False rules this page out, undefined leaves it open while no user is initialized, and
      // otherwise the handler compares the message with the user.
      follows: (tapped) => {
        if (this._standsAlone) return false;
        return this._userService.isUserInitialized ? handler.isOwn(tapped) : undefined;
      },
    };
    return this._plugin
      ? this._startOnPhone(phonePush(this._plugin), listener)
      : this._startInBrowser(window.scriptedPush ?? browserPush(buildSettings.push), listener);
  }

  /** A message would lead away from a call, or lie over it. */
  private get _standsAlone(): boolean {
    // Read anew at each call, since the route changes while the listener lives on.
    return !!this._router.globals.current.data?.standsAlone;
  }

  /** The school is told the token of the last run; a first one reaches it with the sign-in. */
  private async _startOnPhone(layer: PushLayer, listener: PushListener): Promise<void> {
    // The stored token has to be copied before the layer starts, because _setToken overwrites it.
    if (this._permissionService.hasCapability('fcm.remove_old_token')) this._tokens.rememberCurrentFCMToken();
    else this._update.updateToken();
    const token = await layer.start(listener);
    if (token) this._setToken(token, false);
  }

  private async _startInBrowser(layer: PushLayer, listener: PushListener): Promise<void> {
    const token = await layer.start(listener);
    // Null is a refusal and warns the user; an empty token is a failure and goes to the console. A
    // token equal to the last accepted one is stored again but not reported.
    if (token === null)
      void this._notificationService.showWarningNotification({ text: 'ERROR_NOTIFICATION.NOTIFICATIONS_DISABLED' });
    else if (token) this._setToken(token, token !== this._tokens.getLastFCMToken());
    else console.warn('An error occurred while retrieving token.');
  }

  private _setToken(token: string, tellsSchool: boolean): void {
    this._tokens.setFCMToken(token);
    // An unchanged token is announced too; tabs that hold the same one ignore it.
    if (!this._plugin) this._otherTabs.announce(token);
    if (tellsSchool) this._update.updateToken();
  }
}
