import { Latest } from '../../core/flow/latest';

/**
 * Loads one learner's page, a tab at a time. The last answer stays while another tab loads, but not when that fails,
 * and never for another learner.
 */
export class LearnerLoad {
  private readonly _loading = new Latest();
  /** Whose answer is kept. */
  private _heldId: string | null = null;

  /** Who was asked about last. */
  learnerId: string | null = null;

  /** `forget` lets go of what the answers have brought. */
  constructor(private readonly _forget: () => void) {}

  get isRunning(): boolean {
    return this._loading.isRunning;
  }

  async run<T>(learnerId: string, ask: () => Promise<T>, take: (reply: T) => void): Promise<void> {
    this.learnerId = learnerId;
    if (learnerId !== this._heldId) this._letGo();
    try {
      await this._loading.run(ask, (reply) => {
        this._heldId = learnerId;
        take(reply);
      });
    } catch (failure) {
      this._letGo();
      throw failure;
    }
  }

  /** The move to another tab was given up: its answer would stand under the tab that stays. */
  keepTab(): void {
    if (this._heldId === this.learnerId) this._loading.drop();
  }

  reset(): void {
    this._loading.drop();
    this.learnerId = null;
    this._letGo();
  }

  private _letGo(): void {
    this._heldId = null;
    this._forget();
  }
}
