import { Injectable, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { ModalParams } from '../../ui/modals/modal-catalogue';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { RegisterLearner } from '../services/registers-records';

/** Opens what belongs to the open register, and takes it away with the register. */
@Injectable({ providedIn: 'root' })
export class RegisterDialogs {
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _handles = new Set<ModalHandle>();

  get isOpen(): boolean {
    return this._modalDefaultService.length > 0;
  }

  open(id: string, scope: unknown, title = '', params?: ModalParams): ModalHandle {
    const handle = this._modalDefaultService.showModalWithTemplates(id, scope, { title }, params);
    this._handles.add(handle);
    void handle.closed.then(() => this._handles.delete(handle));
    return handle;
  }

  /** Asks before a mark that was entered for a reason is replaced; whoever closes the question says no. */
  async confirmChange(): Promise<boolean> {
    let isConfirmed = false;
    const scope = {
      message: this._languageService.translate('MARK.CONFIRM_MARK_CHANGE'),
      confirm: () => {
        isConfirmed = true;
        handle.close();
      },
      cancel: () => handle.close(),
    };
    const handle = this.open('modal-confirm', scope, '', { noCloseOnEsc: true });
    await handle.closed;
    return isConfirmed;
  }

  /** Asks for a learner's explanation; done when the form has gone, with or without one. */
  async explain(student: RegisterLearner): Promise<void> {
    const title = 'REGISTER.ADD_STATUTORY_EXPLANATION';
    await this.open('modal-statutory-explanation', { student }, title, { noCloseOnEsc: true }).closed;
  }

  closeAll(): void {
    for (const handle of this._handles) handle.close();
    // The teacher's card opens the summary itself.
    const summary = this._modalDefaultService.data.find(({ id }) => id === 'modal-confirm-registers');
    if (summary) this._modalDefaultService.remove(summary);
  }
}
