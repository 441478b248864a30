import { reportFault } from './faults/faults';

interface Registered<Addition> {
  load: () => Promise<Addition>;
  loading?: Promise<unknown>;
  addition?: Addition;
}

/** A place that features plug into. A feature registers when the client starts; its file loads when the place is drawn. */
export class Additions<Addition> {
  private readonly _registered: Registered<Addition>[] = [];

  register(load: () => Promise<Addition>): void {
    this._registered.push({ load });
  }

  /** Settles when everything registered can be drawn; what fails to load is told, and tried again the next time. */
  async prepare(): Promise<void> {
    await Promise.all(this._registered.map((entry) => (entry.loading ??= this._load(entry))));
  }

  /** In the order of registering, whichever file came first. */
  get additions(): Addition[] {
    return this._registered.flatMap(({ addition }) => (addition ? [addition] : []));
  }

  private _load(entry: Registered<Addition>): Promise<unknown> {
    return entry.load().then(
      (addition) => (entry.addition = addition),
      (failure) => {
        entry.loading = undefined;
        reportFault(failure);
      },
    );
  }
}
