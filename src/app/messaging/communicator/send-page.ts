import { inject } from '@angular/core';
import { WayBack } from '../../core/routing/page-header';
import { PagePart } from '../../core/routing/page-state';
import { CommunicatorDataService } from '../services/communicator-data-service';

function wayBack(): WayBack {
  const { mailbox, steps } = inject(CommunicatorDataService);
  const go = () => {
    mailbox.selectedMessage = null;
    return steps.goToPreviousStep();
  };
  return { state: 'communicator.mailbox', go };
}

export const sendPage: PagePart = {
  // As after a reload, there may be nobody to write to.
  redirectTo: (transition) => {
    const { recipientsData, mailbox } = transition.injector().get<CommunicatorDataService>(CommunicatorDataService);
    const isReady = recipientsData.isReply ? mailbox.selectedMessage : recipientsData.isRecipientsExist();
    return isReady ? undefined : 'communicator.mailbox';
  },
  header: { wayBack },
};
