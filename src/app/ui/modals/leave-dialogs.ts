import { inject } from '@angular/core';
import { Transition, UIRouter } from '@uirouter/core';
import { ModalEntry } from './modal-catalogue';
import { ModalDefaultService } from './modal-default-service';
import { ModalHandle } from './modal-handle';

/** The feature of a state: "homework" for "homework.list", and for "student.homework" among a learner's pages. */
const featureOf = (state = '') => state.replace('student.', '').split('.')[0];

/** The learner whose page a move leaves or enters; empty elsewhere. */
function learnerOf(move: Transition, end: 'from' | 'to'): string {
  const { studentId, learnerId } = move.params(end);
  return String(studentId ?? learnerId ?? '');
}

const isOtherFeature = (move: Transition) => featureOf(move.to().name) !== featureOf(move.from().name);

/** Whether a dialog comes along on a move to another feature or learner. */
export function comesAlong({ params }: ModalEntry, move: Transition): boolean {
  if (params?.staysOver === 'any page' || params?.staysOnArrival) return true;
  return !!params?.staysOver && !isOtherFeature(move);
}

/**
 * The open dialogs, the uppermost first, that a move leaves behind. The browser's Back and Forward reach past a dialog,
 * which does not come along into another feature or from one learner to another. Elsewhere it keeps what was typed,
 * unless its opener closes it (`ownDialogs`).
 */
export function dialogsBehind(modals: ModalDefaultService, move: Transition): ModalHandle[] {
  if (move.originalTransition().options().source !== 'url') return [];
  const isFar = isOtherFeature(move) || learnerOf(move, 'to') !== learnerOf(move, 'from');
  const isLeft = (entry: ModalEntry) =>
    isFar ? !comesAlong(entry, move) : move.exiting().length > 0 && modals.handleOf(entry).isOfPage;
  const behind = modals.data.filter(isLeft).reverse();
  return behind.map((entry) => modals.handleOf(entry));
}

export function leaveDialogsBehind(): void {
  const modals = inject(ModalDefaultService);
  // Those too that were opened while the next page loaded.
  const follow = (move: Transition) => dialogsBehind(modals, move).forEach((handle) => handle.cancel());
  inject(UIRouter).transitionService.onSuccess({}, follow);
}
