import { Injectable, inject } from '@angular/core';
import { AppEvents } from '../../core/events/app-events';
import { PushHandler } from '../../core/push/fcm-service';
import { PushData } from '../../core/push/push-layer';
import { RouteClassService } from '../../core/routing/route-class-service';
import { AuthService } from '../../core/session/auth-service';
import { SessionRenewal } from '../../core/session/session-renewal';
import { UserService } from '../../core/session/user-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { PushDialogs } from './push-dialogs';
import { PushLeads } from './push-leads';
import { isMeantFor, specificsOf, textOf, textWithSender } from './push-rules';

/** The title over a message of a known family whose kind this client does not know. */
const NO_HANDLER = new Map([
  ['communicator', 'COMMUNICATOR.NO_HANDLER'],
  ['employeecallout', 'CALLOUT.NO_HANDLER'],
]);

/** Decides whose a push message is, and what follows from it. */
@Injectable({ providedIn: 'root' })
export class FcmActionsService implements PushHandler {
  private readonly _authService = inject(AuthService);
  private readonly _dialogs = inject(PushDialogs);
  private readonly _isOnPhone = !!inject(PHONE_SHELL);
  private readonly _leads = inject(PushLeads);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _sessionRenewal = inject(SessionRenewal);
  private readonly _userService = inject(UserService);
  private readonly _sound = new Audio('sound/notification_sound.mp3');
  private readonly _waiting: PushData[] = [];

  constructor() {
    inject(AppEvents).on('state.changeState', () => {
      for (const data of this._waiting.splice(0)) setTimeout(() => this.handleAction(data));
    });
  }

  handleAction(data: PushData): void {
    const type = data.notification_type;
    if (typeof type !== 'string' || !type) return;
    // Nobody leaves the page while its user signs in again over it.
    if (data.isBackground === true && this._sessionRenewal.isOpen) {
      return void SessionRenewal.settled.then(() => this.handleAction(data));
    }
    if (this._isEarly(data)) {
      this._waiting.push(data);
    } else if (this.isOwn(data)) {
      this._handleOwn(type, data);
    } else if (this._isOnPhone) {
      this._dialogs.offer(data, 'COMMUNICATOR.NEW_MESSAGE', textOf(data), this._leads.toOtherAccount(data));
    }
  }

  isOwn(data: PushData): boolean {
    const { user } = this._userService;
    if (!user) return false;
    const { username, establishmentId, schoolServerUrl } = user;
    return isMeantFor(data, { username, schoolId: establishmentId, serverUrl: schoolServerUrl });
  }

  /**
   * Until the account data has come a message would look like another account's, and until the first page is open that
   * page would take the place of the one it leads to. A window that a tap has opened has no session: it waits for one.
   */
  private _isEarly({ isBackground }: PushData): boolean {
    const page = this._routeClassService.rootStateName;
    if (!page) return true;
    if (this._userService.isUserInitialized) return page === 'login';
    return this._authService.isAuthenticated || (!this._isOnPhone && isBackground === true);
  }

  private _handleOwn(type: string, data: PushData): void {
    switch (type) {
      case 'communicator.new.message':
        return this._newMessage(data);
      case 'employeecallout.new':
        return this._newCallout(data);
      case 'employeecallout.attending':
        if (!specificsOf(data)) return;
        void this._leads.updateCallouts();
        return this._dialogs.tell('EVENT.EMPLOYEE_ATTENDING', data.body || undefined);
      case 'employeecallout.sound':
        return this._ring();
    }
    const title = NO_HANDLER.get(type.split('.')[0]);
    if (title) this._modalDefaultService.showModalWithTemplates('modal-debug', data, { title });
  }

  private _newMessage(data: PushData): void {
    const specifics = specificsOf(data);
    if (!specifics) return;
    this._dialogs.offer(
      data,
      'COMMUNICATOR.NEW_MESSAGE',
      textWithSender(data, specifics),
      this._leads.toMessage(specifics),
    );
  }

  private _newCallout(data: PushData): void {
    const specifics = specificsOf(data);
    if (!specifics) return;
    if (specifics.sound === true && data.isBackground !== true) this._ring();
    this._dialogs.offer(
      data,
      'CALLOUT.NEW_CALLOUT_CAPITALISE',
      textWithSender(data, specifics),
      this._leads.toCallout(specifics),
    );
  }

  /** A browser plays nothing on a page that nobody has touched. */
  private _ring(): void {
    this._sound.currentTime = 0;
    this._sound.play().catch((refusal) => console.warn('The callout could not ring.', refusal));
  }
}
