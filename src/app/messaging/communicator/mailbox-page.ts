import { inject } from '@angular/core';
import { WayBack } from '../../core/routing/page-header';
import { PagePart } from '../../core/routing/page-state';
import { OwnViewService } from '../../screens/services/own-view-service';
import { CommunicatorDataService } from '../services/communicator-data-service';
import { mailboxLoads } from './mailbox-loads';
import { BMailbox } from './mailbox/b-mailbox/b-mailbox';
import { MailboxSwitch } from './mailbox/mailbox-switch';

/** First the open message closes. The mailbox is one's own, so the way home lets go of the child shown before. */
function wayBack(): WayBack {
  const { mailbox } = inject(CommunicatorDataService);
  if (mailbox.selectedMessage) return { state: 'communicator.mailbox', go: () => (mailbox.selectedMessage = null) };
  return { state: 'home', go: () => inject(OwnViewService).show() };
}

export const mailboxPage: PagePart = {
  component: BMailbox,
  resolve: mailboxLoads,
  header: { userSwitch: () => inject(MailboxSwitch).userSwitch, wayBack },
};
