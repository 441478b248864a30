import { inject } from '@angular/core';
import { StateService, Transition } from '@uirouter/core';
import { reportFault } from '../../core/faults/faults';
import { HeaderButton } from '../../core/routing/page-header';
import { PagePart } from '../../core/routing/page-state';
import { BlockedTransitionService } from '../../core/session/blocked-transition-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { CommunicatorDataService } from '../services/communicator-data-service';
import { Communicator } from './communicator/communicator';

/** A move that is called off leaves the page as it was, and one that enters it again has just loaded it. */
function forgetOnceLeft(transition: Transition): void {
  if (transition.to().name?.startsWith('communicator.')) return;
  const injector = transition.injector();
  const communicator = injector.get<CommunicatorDataService>(CommunicatorDataService);
  injector.get<ModalDefaultService>(ModalDefaultService).closePageModals();
  transition.onSuccess({}, () => {
    communicator.choice.resetSelectedUsers();
    communicator.resetValues();
  });
}

function newMessageButton(): HeaderButton | null {
  const { steps, mailbox } = inject(CommunicatorDataService);
  if (steps.cantCreateNewMessage() || !mailbox.ownMailbox()) return null;
  const stateService = inject(StateService);
  const blockedTransitionService = inject(BlockedTransitionService);
  const begin = async () => {
    // The text in the composer was written for other people.
    if (stateService.is('communicator.send')) await stateService.go('communicator.mailbox');
    // Until this way out has ended no text is asked about, and the people may be long in coming.
    steps.handleNewMessageButton().catch(reportFault);
  };
  const run = () => blockedTransitionService.leave(begin);
  return { icon: 'new-message', label: 'COMMUNICATOR.NEW_MESSAGE', run };
}

export const communicatorPage: PagePart = {
  component: Communicator,
  header: { button: newMessageButton },
  onExit: forgetOnceLeft,
};
