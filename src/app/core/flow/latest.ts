import { reportFault } from '../faults/faults';

/** Loads of which only the last one asked for counts: another day, another learner, another search. */
export class Latest {
  private _turn = 0;
  private _isRunning = false;

  /** The load that counts has not answered yet. */
  get isRunning(): boolean {
    return this._isRunning;
  }

  /**
   * Hands the reply to `take` and gives true, unless a later `run` or a `drop` has overtaken it. Only the load that
   * counts can reject. A load of several steps may ask `isWanted` between them.
   */
  async run<T>(load: (isWanted: () => boolean) => Promise<T>, take?: (reply: T) => void): Promise<boolean> {
    const turn = ++this._turn;
    const isWanted = () => turn === this._turn;
    this._isRunning = true;
    let reply: T;
    try {
      reply = await load(isWanted);
    } catch (failure) {
      if (isWanted()) throw failure;
      reportFault(failure);
      return false;
    } finally {
      if (isWanted()) this._isRunning = false;
    }
    if (!isWanted()) return false;
    take?.(reply);
    return true;
  }

  /** What is on its way no longer counts. */
  drop(): void {
    this._turn++;
    this._isRunning = false;
  }
}
