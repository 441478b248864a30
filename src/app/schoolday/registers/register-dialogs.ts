import { Injectable, inject } from '@angular/core';
import { ModalId, ModalParams, ModalScopes } from '../../ui/modals/modal-catalogue';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { RegisterLearner } from '../services/registers-records';

/** Opens what belongs to the open register, and takes it away with the register. */
@Injectable({ providedIn: 'root' })
export class RegisterDialogs {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _handles = new Set<ModalHandle>();
  private _questions = new AbortController();

  get isOpen(): boolean {
    return this._modalDefaultService.length > 0;
  }

  open<Id extends ModalId>(id: Id, scope: ModalScopes[Id], title = '', params?: ModalParams): ModalHandle {
    const handle = this._modalDefaultService.showModalWithTemplates(id, scope, { title }, params);
    this._handles.add(handle);
    void handle.closed.then(() => this._handles.delete(handle));
    return handle;
  }

  /** Asks before a mark that was entered for a reason is replaced; whoever closes the question says no. */
  confirmChange(): Promise<boolean> {
    return this._modalDefaultService.confirm({ message: 'MARK.CONFIRM_MARK_CHANGE', signal: this._questions.signal });
  }

  /** Asks for a learner's explanation; done when the form has gone, with or without one. */
  async explain(student: RegisterLearner): Promise<void> {
    const title = 'REGISTER.ADD_STATUTORY_EXPLANATION';
    await this.open('modal-statutory-explanation', { student }, title, { noCloseOnEsc: true }).closed;
  }

  closeAll(): void {
    for (const handle of this._handles) handle.close();
    this._questions.abort();
    this._questions = new AbortController();
    // The teacher's card opens the summary itself.
    const summary = this._modalDefaultService.data.find(({ id }) => id === 'modal-confirm-registers');
    if (summary) this._modalDefaultService.handleOf(summary).close();
  }
}
