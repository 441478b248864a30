/** A list with an active item that steps round in a circle, such as from learner to learner. */
export class CyclicItemList<T extends object> {
  private _state!: { items: T[]; activeItem: T | null };

  constructor() {
    this.initValues();
  }

  initValues(force?: boolean): void {
    if (force || !this._state) this._state = { items: [], activeItem: null };
  }

  get items(): T[] {
    return this._state.items;
  }

  set items(items: T[] | null | undefined) {
    this._state.items = items ?? [];
  }

  get activeItem(): T | null {
    return this._state.activeItem;
  }

  set activeItem(item: T | null) {
    this._state.activeItem = item;
  }

  get currentIndex(): number {
    return this.items.indexOf(this.activeItem!);
  }

  get nextItemFromActiveItem(): T | undefined {
    return this.getNextItem(this.activeItem);
  }

  get prevItemFromActiveItem(): T | undefined {
    return this.getPrevItem(this.activeItem);
  }

  /** The first item comes after the last, and after one that is not in the list. */
  getNextItem(item: T | null): T | undefined {
    return this.items[(this.items.indexOf(item!) + 1) % this.items.length];
  }

  getPrevItem(item: T | null): T | undefined {
    const index = this.items.indexOf(item!);
    return index < 0 ? undefined : this.items.at(index - 1);
  }
}
