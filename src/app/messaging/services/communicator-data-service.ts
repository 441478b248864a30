import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { reportFault } from '../../core/faults/faults';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { Upload } from '../../ui/files/upload';
import { NotificationService } from '../../ui/notifications/notification-service';
import { Mailbox } from './mailbox';
import { MessageSending } from './message-sending';
import { MessageSteps } from './message-steps';
import { RecipientChoice } from './recipient-choice';
import { HandOver } from './recipient-records';
import { RecipientsData } from './recipients-data';

/** The way into messaging, for its own screens and for other features. What it holds lasts while the page is open. */
@Injectable({ providedIn: 'root' })
export class CommunicatorDataService implements Resettable {
  private readonly _notificationService = inject(NotificationService);
  private readonly _stateService = inject(StateService);

  readonly mailbox = inject(Mailbox);
  readonly steps = inject(MessageSteps);
  readonly choice = inject(RecipientChoice);
  readonly sending = inject(MessageSending);

  constructor() {
    inject(RestoreService).register('communicatorDataService', this);
  }

  get recipientsData(): RecipientsData {
    return this.choice.recipientsData;
  }

  /** Leads to the mailbox, which opens its choice of recipients on these people. It never rejects. */
  async handOver(people: HandOver): Promise<void> {
    if (this.steps.cantCreateNewMessage()) {
      return void this._notificationService.showErrorNotification({ text: 'COMMUNICATOR.CANT_SEND' });
    }
    const data = this.choice.resetRecipientsData();
    data.handOver = people;
    try {
      await this._stateService.go('communicator.mailbox');
    } catch (failure) {
      // A later visit is not meant for them.
      data.handOver = null;
      reportFault(failure);
    }
  }

  /** For a message that another feature has made, such as the report of an absence. */
  sendAttachments(messageId: string | number, upload: Upload): Promise<void> {
    return this.sending.sendAttachments(messageId, upload);
  }

  resetValues(): void {
    this.mailbox.reset();
    this.steps.opening.drop();
    this.choice.resetRecipientsData();
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }
}
