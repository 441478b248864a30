import { OVERTAKEN, reportFault } from '../faults/faults';
import { isUnanswered } from '../request/request-error';
import { Action } from './action';
import { outliveSession } from './outlive-session';

interface ChoiceSteps<Value> {
  /** What the school has. */
  stored: Value;
  /** Shows a value: the choice at once, and what the school has when it refuses. */
  show: (value: Value) => void;
  save: (value: Value) => unknown;
  done?: () => unknown;
  /** Follows the last choice when it has failed, be it refused or, if the action `isUncertain`, perhaps saved. */
  undo?: () => void;
}

/**
 * A field that saves itself. The last choice counts: one that is made while another is on its way is sent after it. Rows
 * have `new Actions(() => new Choice())`.
 */
export class Choice<Value> extends Action {
  private _chosen!: Value;

  async choose(value: Value, { stored, show, save, done, undo }: ChoiceSteps<Value>): Promise<void> {
    this._chosen = value;
    show(value);
    const sendLast = async () => {
      let kept = stored;
      let isLost: boolean;
      do {
        let sent = this._chosen;
        isLost = false;
        try {
          await outliveSession(() => save((sent = this._chosen)));
          kept = sent;
        } catch (failure) {
          // The next user has chosen nothing.
          if (this._chosen === sent || failure === OVERTAKEN) {
            show(kept);
            throw failure;
          }
          reportFault(failure);
          // The school may have it, so even what was there before is sent again.
          isLost = isUnanswered(failure);
        }
      } while (isLost || this._chosen !== kept);
    };
    await this.run(sendLast, { done, undo });
  }
}
