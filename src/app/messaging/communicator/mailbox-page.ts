import { inject } from '@angular/core';
import { HeaderButton, WayBack } from '../../core/routing/page-header';
import { PagePart } from '../../core/routing/page-state';
import { OwnViewService } from '../../screens/services/own-view-service';
import { CommunicatorDataService } from '../services/communicator-data-service';
import { mailboxLoads } from './mailbox-loads';
import { BMailbox } from './mailbox/b-mailbox/b-mailbox';
import { MailboxSwitch } from './mailbox/mailbox-switch';

function newMessageButton(): HeaderButton | null {
  const { steps, mailbox } = inject(CommunicatorDataService);
  if (steps.cantCreateNewMessage() || !mailbox.ownMailbox()) return null;
  return { icon: 'new-message', label: 'COMMUNICATOR.NEW_MESSAGE', run: () => steps.handleNewMessageButton() };
}

/** First the open message closes. The mailbox is one's own, so the way home lets go of the child shown before. */
function wayBack(): WayBack {
  const { mailbox } = inject(CommunicatorDataService);
  if (mailbox.selectedMessage) return { state: 'communicator.mailbox', go: () => (mailbox.selectedMessage = null) };
  return { state: 'home', go: () => inject(OwnViewService).show() };
}

export const mailboxPage: PagePart = {
  component: BMailbox,
  resolve: mailboxLoads,
  header: { button: newMessageButton, userSwitch: () => inject(MailboxSwitch).userSwitch, wayBack },
};
