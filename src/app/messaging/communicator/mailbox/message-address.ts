import { inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { reportFault } from '../../../core/faults/faults';
import { isMoving } from '../../../core/routing/last-move-wins';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';

const MAILBOX = 'communicator.mailbox';

/** A message that covers the list has an address of its own, so that the device's way back closes it. */
export class MessageAddress {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _stateService = inject(StateService);
  private _followed: string | undefined;

  /** The message that the address names. */
  get message(): string | undefined {
    return this._globals.params['message'] ?? undefined;
  }

  /** Asked whenever the page is drawn; `covering` is the message that has taken the list's place. */
  follow(covering: string | undefined): void {
    if (covering === this._followed || isMoving(this._globals) || !this._stateService.is(MAILBOX)) return;
    // The way back would close the dialog, such as the choice of recipients on a phone that is turned.
    if (this._modalDefaultService.length) return;
    this._followed = covering;
    if (covering === this.message) return;
    // Not while the page is being drawn.
    if (covering) queueMicrotask(() => this._set(covering));
    else history.back();
  }

  private _set(message: string): void {
    const location = this.message ? 'replace' : true;
    this._stateService.go(MAILBOX, { message }, { location }).catch(reportFault);
  }
}
