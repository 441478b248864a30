import { inject } from '@angular/core';
import { Transition, UIRouter } from '@uirouter/core';
import { ModalDefaultService } from './modal-default-service';

/** The feature of a state: "homework" for "homework.list", and for "student.homework" among a learner's pages. */
const featureOf = (state = '') => state.replace('student.', '').split('.')[0];

/** The learner whose page a move leaves or enters; empty elsewhere. */
function learnerOf(move: Transition, end: 'from' | 'to'): string {
  const { studentId, learnerId } = move.params(end);
  return String(studentId ?? learnerId ?? '');
}

/** Unsaved changes may have held the browser's move until the user agreed (`custom`). */
function isBrowsers(move: Transition): boolean {
  const { source, custom } = move.originalTransition().options();
  return source === 'url' || custom?.source === 'url';
}

/**
 * The browser's Back and Forward reach past an open dialog, which does not come along into another feature or from one
 * learner to another. Elsewhere it keeps what was typed, unless its opener closes it (`ownDialogs`).
 */
export function leaveDialogsBehind(): void {
  const modals = inject(ModalDefaultService);
  const follow = (move: Transition) => {
    if (!isBrowsers(move)) return;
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
