import { inject } from '@angular/core';
import { Transition, UIRouter } from '@uirouter/core';
import { ModalDefaultService } from './modal-default-service';

/** The browser's Back and Forward reach past an open dialog. It does not come along to the page that they lead to. */
export function leaveDialogsBehind(): void {
  const modals = inject(ModalDefaultService);
  const follow = (move: Transition) => {
    if (move.originalTransition().options().source !== 'url' || move.to().name === move.from().name) return;
    const ofPage = modals.data.filter(({ params }) => !params?.staysOver?.(move.to().name!));
    const open = ofPage.map((entry) => modals.handleOf(entry)).reverse();
    move.onSuccess({}, () => open.forEach((handle) => handle.close()));
  };
  inject(UIRouter).transitionService.onStart({}, follow);
}
