import { inject } from '@angular/core';
import { Transition } from '@uirouter/core';
import { WayBack } from '../../core/routing/page-header';
import { PagePart } from '../../core/routing/page-state';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { CommunicatorDataService } from '../services/communicator-data-service';
import { FSend } from './composer/f-send/f-send';

function wayBack(): WayBack {
  const { mailbox, steps } = inject(CommunicatorDataService);
  const go = () => {
    mailbox.selectedMessage = null;
    return steps.goToPreviousStep();
  };
  return { state: 'communicator.mailbox', go };
}

/** The dialogs of one step have no place on the next. */
const closeDialogs = (transition: Transition) =>
  transition.injector().get<ModalDefaultService>(ModalDefaultService).closePageModals();

export const sendPage: PagePart = {
  component: FSend,
  onEnter: closeDialogs,
  onExit: closeDialogs,
  // As after a reload, there may be nobody to write to, or by now somebody else.
  redirectTo: (transition) => {
    const { choice, recipientsData } = transition.injector().get<CommunicatorDataService>(CommunicatorDataService);
    const isReady = recipientsData.isReply || (recipientsData.isRecipientsExist() && !choice.isPickChanged);
    return isReady ? undefined : 'communicator.mailbox';
  },
  header: { wayBack },
};
