import { Latest } from '../../core/flow/latest';
import { sameId } from '../../core/utilities/same-id';
import { SortState, forgetOrder } from '../../ui/tables/use-sortable-items';
import { Id } from './noticeboard-records';

/** All notices or all documents, as a manager's table shows them and its forms change them. */
export class ManagedList<T extends { id: Id }> {
  readonly loading = new Latest();
  readonly order: SortState = { reverse: {} };
  items: T[] = [];

  constructor(private readonly _read: () => Promise<T[]>) {}

  async load(): Promise<void> {
    await this.loading.run(this._read, (items) => {
      this.items = items;
      forgetOrder(this.order);
    });
  }

  /** Reads a saved item again: a changed one stays in its row, and a new one goes to the top, however rows are sorted. */
  async showSaved(id: Id, merge = (_old: T, saved: T) => saved): Promise<void> {
    const isMeant = (item: T) => sameId(item.id, id);
    const saved = (await this._read()).find(isMeant);
    if (!saved) return;
    const { items } = this;
    this.items = items.some(isMeant) ? items.map((old) => (isMeant(old) ? merge(old, saved) : old)) : [saved, ...items];
    this.order.key = undefined;
  }

  remove(id: Id): void {
    this.items = this.items.filter((item) => !sameId(item.id, id));
  }
}
