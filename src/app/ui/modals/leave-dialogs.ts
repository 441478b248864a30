import { inject } from '@angular/core';
import { Transition, UIRouter } from '@uirouter/core';
import { ModalDefaultService } from './modal-default-service';

/** The feature of a state: "homework" for "homework.list", and "student.homework" among a learner's pages. */
const featureOf = (state = '') => state.split('.', state.startsWith('student.') ? 2 : 1).join('.');

/**
 * The browser's Back and Forward reach past an open dialog, which does not come along into another feature. Among a
 * feature's own pages it keeps what was typed, unless its opener closes it (`ownDialogs`).
 */
export function leaveDialogsBehind(): void {
  const modals = inject(ModalDefaultService);
  const follow = (move: Transition) => {
    if (move.originalTransition().options().source !== 'url') return;
    if (featureOf(move.to().name) === featureOf(move.from().name)) return;
    const ofFeature = modals.data.filter(({ params }) => !params?.staysOpen);
    const open = ofFeature.map((entry) => modals.handleOf(entry)).reverse();
    move.onSuccess({}, () => open.forEach((handle) => handle.close()));
  };
  inject(UIRouter).transitionService.onStart({}, follow);
}
