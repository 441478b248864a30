import { inject } from '@angular/core';
import { Transition, UIRouter } from '@uirouter/core';
import { ModalDefaultService } from './modal-default-service';

/** The feature of a state: "homework" for "homework.list", and for "student.homework" among a learner's pages. */
const featureOf = (state = '') => state.replace('student.', '').split('.')[0];

/** The learner whose pages a move leaves or enters; empty outside them. */
const learnerOf = (move: Transition, end: 'from' | 'to') => String(move.params(end)['studentId'] ?? '');

/**
 * The browser's Back and Forward reach past an open dialog, which does not come along into another feature or from one
 * learner to another. Elsewhere it keeps what was typed, unless its opener closes it (`ownDialogs`).
 */
export function leaveDialogsBehind(): void {
  const modals = inject(ModalDefaultService);
  const follow = (move: Transition) => {
    if (move.originalTransition().options().source !== 'url') return;
    const isOtherFeature = featureOf(move.to().name) !== featureOf(move.from().name);
    if (!isOtherFeature && learnerOf(move, 'to') === learnerOf(move, 'from')) return;
    const behind = modals.data.filter(({ params }) =>
      isOtherFeature ? params?.staysOver !== 'any page' : !params?.staysOver,
    );
    const open = behind.map((entry) => modals.handleOf(entry)).reverse();
    move.onSuccess({}, () => open.forEach((handle) => handle.close()));
  };
  inject(UIRouter).transitionService.onStart({}, follow);
}
