import { Injectable } from '@angular/core';
import { Additions } from '../../core/additions';
import type { ModalHandle } from '../../ui/modals/modal-handle';
import type { RegisterLearner, RegisterRecord } from '../services/registers-records';

/** What a feature's button can read and do in the open register. */
export interface RegisterContext {
  register: RegisterRecord;
  /** In the order picked; they are `selectedStudents` of the students service too. */
  selected: readonly RegisterLearner[];
  clearSelection: () => void;
  /** Makes a dialog go with the register; at once, if the register was left while something loaded. */
  keep: (dialog: ModalHandle) => void;
}

/** A button over a register that takes its learners to a feature's dialog. */
export interface RegisterButton {
  /** A translation key. Where room is short the icon stands alone, and this is its spoken name. */
  label: string;
  icon: string;
  /** The lowest stands first. */
  order: number;
  /** It is shown only to those who have this capability. */
  capability?: string;
  /** It waits until somebody is picked. */
  needsPick?: boolean;
  /** It waits for nothing, and so is never held up by what another button loads. */
  isUrgent?: boolean;
  /** `inject` may be used; until a promise that it returns settles, the buttons and the learners' details wait. */
  run: (context: RegisterContext) => unknown;
}

export interface RegisterAddition {
  buttons: readonly RegisterButton[];
}

/** What features add to a register, which knows none of them. */
@Injectable({ providedIn: 'root' })
export class RegisterAdditions extends Additions<RegisterAddition> {
  get buttons(): RegisterButton[] {
    return this.additions.flatMap(({ buttons }) => buttons).sort((one, other) => one.order - other.order);
  }
}
