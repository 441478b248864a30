import { markTold } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { sameId } from '../../core/utilities/same-id';
import { SortState, forgetOrder } from '../../ui/tables/use-sortable-items';
import { Id } from './noticeboard-records';

/** All notices or all documents, as a manager's table shows them and its forms change them. */
export class ManagedList<T extends { id: Id }> {
  readonly loading = new Latest();
  readonly order: SortState = { reverse: {} };
  items: T[] = [];
  private _hasCome = false;

  constructor(
    private readonly _read: () => Promise<T[]>,
    private readonly _labelled: (item: T) => T,
    private readonly _tellGone: () => void,
  ) {}

  async load(): Promise<void> {
    await this.loading.run(this._read, (items) => {
      this.items = items;
      this._hasCome = true;
      forgetOrder(this.order);
    });
  }

  /** Null until the list has come. */
  get known(): readonly T[] | null {
    return this._hasCome ? this.items : null;
  }

  readAll(): Promise<T[]> {
    return this._read();
  }

  /** The item as the school has it now. One that a colleague has deleted leaves the list, and its user is told. */
  async fresh(item: T): Promise<T> {
    const now = (await this._read()).find(({ id }) => sameId(id, item.id));
    if (now) return now;
    this.remove(item.id);
    this._tellGone();
    throw markTold(new Error(`Item ${item.id} has gone`));
  }

  /** Shows an item as it was sent, for the next change starts from that, and then as the school has kept it. */
  async showSaved(sent: T, merge = (_old: T, saved: T) => saved): Promise<void> {
    const isMeant = ({ id }: T) => sameId(id, sent.id);
    // One item alone would look like the whole list, and a list that is on its way may lack it.
    if (!this._hasCome || this.loading.isRunning || sent.id == null) {
      await this.load();
      this.items = this.items.toSorted((one, other) => Number(isMeant(other)) - Number(isMeant(one)));
      return;
    }
    this._put(this._labelled(sent), merge);
    const kept = (await this._read()).find(isMeant);
    if (kept) this._put(kept, merge);
  }

  remove(id: Id): void {
    this.items = this.items.filter((item) => !sameId(item.id, id));
  }

  /** A changed item stays in its row, and a new one goes to the top, however rows are sorted. */
  private _put(item: T, merge: (old: T, saved: T) => T): void {
    const isMeant = ({ id }: T) => sameId(id, item.id);
    const { items } = this;
    this.items = items.some(isMeant) ? items.map((old) => (isMeant(old) ? merge(old, item) : old)) : [item, ...items];
    this.order.key = undefined;
  }
}
