import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { CommunicatorDataService } from '../services/communicator-data-service';
import { Communicator } from './communicator/communicator';

/** A move that is called off leaves the page as it was, and one that enters it again has just loaded it. */
function forgetOnceLeft(transition: Transition): void {
  if (transition.to().name?.startsWith('communicator.')) return;
  const injector = transition.injector();
  const communicator = injector.get<CommunicatorDataService>(CommunicatorDataService);
  injector.get<ModalDefaultService>(ModalDefaultService).closeAllModals();
  transition.onSuccess({}, () => {
    communicator.choice.resetSelectedUsers();
    communicator.resetValues();
  });
}

export const communicatorPage: PagePart = { component: Communicator, onExit: forgetOnceLeft };
