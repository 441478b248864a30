import { Draft } from '../../core/flow/draft';
import { sortedIds } from '../services/learner-records';

/** Who is picked in a group's picker, which is not closed without a question once they are others than before. */
export class GroupPicks<Person extends { id: string }> {
  private readonly _draft = new Draft(() => sortedIds(this._picked));

  constructor(private _picked: readonly Person[]) {
    this._draft.settle();
  }

  readonly take = (picked: Person[]) => void (this._picked = picked);
  readonly areChanged = () => this._draft.isChanged;
}
