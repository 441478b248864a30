import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { reportFault } from '../../core/faults/faults';
import { PushData } from '../../core/push/push-layer';
import { RouteClassService } from '../../core/routing/route-class-service';
import { UserService } from '../../core/session/user-service';
import { EducationalsService } from '../../core/signin/educationals-service';
import { LoginService } from '../../core/signin/login-service';
import { sameId } from '../../core/utilities/same-id';
import { NavigationService } from '../../screens/services/navigation-service';
import { CalloutService } from '../callouts/callout-service';
import { Mailbox } from '../services/mailbox';
import { Lead } from './push-dialogs';
import { PushSpecifics, isMeantFor } from './push-rules';

const MAILBOX = 'communicator.mailbox';
const CALLOUTS = 'employeecallout.list';

/** The ways from a push message to what it is about. Each looks at the page again when it is taken: Back may have changed it. */
@Injectable({ providedIn: 'root' })
export class PushLeads {
  private readonly _calloutService = inject(CalloutService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _loginService = inject(LoginService);
  private readonly _mailbox = inject(Mailbox);
  private readonly _navigationService = inject(NavigationService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  private readonly _userService = inject(UserService);

  toMessage({ message_id }: PushSpecifics): Lead {
    const run = async () => {
      if (!this._isOn(MAILBOX)) {
        await this._stateService.go(MAILBOX);
        if (!this._isOn(MAILBOX) || !message_id || sameId(this._mailbox.selectedMessage?.id, message_id)) return;
      }
      await this._mailbox.getInboxFromDb({ newMessageId: message_id });
    };
    return { label: this._isOn(MAILBOX) ? 'COMMUNICATOR.REFRESH_MAILBOX' : 'COMMUNICATOR.GO_TO_MAILBOX', run };
  }

  toCallout({ callout_id }: PushSpecifics): Lead {
    const leadFromHere = (): Lead => {
      if (!this._isOn(CALLOUTS)) return { label: 'CALLOUT.GO_TO_CALLOUTS', run: () => this._stateService.go(CALLOUTS) };
      return this._navigationService.currentTab === 'sent'
        ? { label: 'CALLOUT.CALLOUT_TAB', run: () => this._navigationService.openTab({ page: 'received' }, false) }
        : { label: 'CALLOUT.REFRESH_CALLOUT', run: () => this._calloutService.addNewReceivedCallout(callout_id) };
    };
    return { label: leadFromHere().label, run: () => leadFromHere().run() };
  }

  /** The open list of callouts is to say who is coming. */
  async updateCallouts(): Promise<void> {
    if (this._isOn(CALLOUTS)) await this._calloutService.readAgain().catch(reportFault);
  }

  /** To the sign-in form of the saved school that a message is for. */
  toOtherAccount(data: PushData): Lead {
    const isSignedIn = this._userService.isUserInitialized;
    const run = async () => {
      const saved = this._educationalsService.educationals.find((record) => isMeantFor(data, record));
      // The session ends first: its token must not reach the other school's server.
      if (isSignedIn && saved) {
        this._loginService.leaveSession();
        this._loginService.skipRestoreService = true;
      }
      await Promise.all([
        saved && this._loginService.switchToSelectedEducationalState(saved),
        isSignedIn && this._stateService.go('login'),
      ]);
    };
    return { label: isSignedIn ? 'LOGIN.TO_LOGOUT' : 'LOGIN.TO_LOGIN', isDanger: isSignedIn, run };
  }

  private _isOn(page: string): boolean {
    return this._routeClassService.fullStateName === page;
  }
}
