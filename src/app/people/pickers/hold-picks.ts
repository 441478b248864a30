import { Draft } from '../../core/flow/draft';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { Choices } from '../services/choices';
import { sortedIds } from '../services/learner-records';

/** A picker whose button hands its picks over is not closed without a question while they are others than at first. */
export function holdPicks<Person extends { id: string }>({ current }: Choices<Person>, modalHandle: ModalHandle): void {
  const picks = new Draft(() => sortedIds(current.picked));
  picks.settle();
  modalHandle.holdsMore = () => picks.isChanged;
}
