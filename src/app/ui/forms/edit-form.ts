import { Component, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { CancelDialog } from '../modals/cancel-dialog';
import { ModalHandle } from '../modals/modal-handle';
import { Busy } from './busy';
import { injectFormCheck } from './form-check';

/**
 * A dialog that is no more than its fields, over Cancel and its main button. `save` is called when none of them lacks
 * anything; the dialog closes once that has worked, and stays if it rejects.
 */
@Component({
  selector: 'edit-form',
  imports: [Busy, CancelDialog, I18nPipe],
  template: `
    <form #form novalidate [attr.role]="isSearch() ? 'search' : null" (submit)="$event.preventDefault(); submit(form)">
      <div class="modal__body"><ng-content /></div>
      <div class="modal__foot">
        <button [cancelDialog]="dismissal()"></button>
        <button
          type="submit"
          class="button"
          [class]="deletes() ? '_danger' : '_main'"
          [disabled]="isUnchanged()"
          [busy]="saving"
        >
          {{ action() | i18n }}
        </button>
      </div>
    </form>
  `,
  styles: `
    ._danger {
      border-color: var(--red);
    }
  `,
})
export class EditForm {
  private readonly _modalHandle = inject(ModalHandle);
  readonly saving = new Action();

  readonly save = input.required<() => unknown>();
  /** Fetches what the save has changed. */
  readonly reload = input<() => unknown>();
  /** The translation keys of the main button, and of the one that leaves all as it is. */
  readonly action = input('ACTION_WORD.UPDATE');
  readonly dismissal = input('ACTION_WORD.CANCEL');
  readonly isUnchanged = input(false);
  /** The main button takes something away, and is red-edged. */
  readonly deletes = input(false);
  /** It only finds somebody, so nothing is lost when it is turned down. */
  readonly isSearch = input(false);
  /** What is said when a field lacks something: a translation key. */
  readonly complaint = input('FORM_FIELD.FILL_REQUIRED_FIELDS');
  private readonly _isComplete = injectFormCheck(this.complaint);

  protected submit(form: HTMLFormElement): void {
    // It can still be pressed while it fades.
    if (this._modalHandle.isClosed || !this._isComplete(form)) return;
    void this.saving.run(this.save(), { done: () => this._modalHandle.close(), reload: this.reload() });
  }
}
