import { Injectable, inject } from '@angular/core';
import { joinName } from '../../core/utilities/join-name';
import { ModalId, ModalParams, ModalScopes } from '../../ui/modals/modal-catalogue';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { RegisterLearner } from '../services/registers-records';
import { TypeAhead } from './type-ahead';

/** Opens what belongs to the open register, and takes it away with the register. */
@Injectable({ providedIn: 'root' })
export class RegisterDialogs {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _handles = new Set<ModalHandle>();
  private readonly _explaining = new Map<RegisterLearner, Promise<void>>();
  private _questions = new AbortController();

  /** The beginning of an explanation whose form has not opened yet. */
  readonly typeAhead = new TypeAhead();

  get isOpen(): boolean {
    return this._modalDefaultService.length > 0;
  }

  /** Something in them is written and not saved. */
  get hasDraft(): boolean {
    return [...this._handles].some((handle) => !handle.isClosed && handle.hasDraft());
  }

  open<Id extends ModalId>(
    id: Id,
    scope: ModalScopes[Id],
    title = '',
    learner?: RegisterLearner | null,
    params?: ModalParams,
  ): ModalHandle {
    const options = { title, about: joinName(learner) };
    return this.keep(this._modalDefaultService.showModalWithTemplates(id, scope, options, params));
  }

  keep(handle: ModalHandle): ModalHandle {
    this._handles.add(handle);
    void handle.closed.then(() => this._handles.delete(handle));
    return handle;
  }

  /** Asks before a mark that was entered for a reason is replaced; whoever closes the question says no. */
  confirmChange(learner: RegisterLearner): Promise<boolean> {
    return this._modalDefaultService.confirm({
      message: 'MARK.CONFIRM_MARK_CHANGE',
      about: joinName(learner),
      signal: this._questions.signal,
    });
  }

  /**
   * Asks for a learner's explanation; done when the form has gone, with or without one. A press that leaves a mark which
   * needs one may ask for it too, and opens no second form.
   */
  explain(student: RegisterLearner): Promise<void> {
    const running = this._explaining.get(student) ?? this._askToExplain(student);
    this._explaining.set(student, running);
    return running;
  }

  closeAll(): void {
    for (const handle of this._handles) handle.close();
    this._questions.abort();
    this._questions = new AbortController();
  }

  private async _askToExplain(student: RegisterLearner): Promise<void> {
    const title = 'REGISTER.ADD_STATUTORY_EXPLANATION';
    this.typeAhead.start();
    await this.open('modal-statutory-explanation', { student }, title, student, { noCloseOnEsc: true }).closed;
    this.typeAhead.take();
    this._explaining.delete(student);
  }
}
