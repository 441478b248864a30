import { Component, inject, input, output } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { Busy } from '../../ui/forms/busy';
import { isFormComplete } from '../../ui/forms/is-form-complete';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';

/** A small dialog's fields over Cancel and its main button. It closes once `save` has worked, and stays if that rejects. */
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
  /** The translation keys of the main button, and of the one that leaves all as it is. */
  readonly action = input('ACTION_WORD.UPDATE');
  readonly dismissal = input('ACTION_WORD.CANCEL');
  readonly isUnchanged = input(false);
  /** The main button takes something away, and is red-edged. */
  readonly deletes = input(false);
  /** It only finds somebody, so nothing is lost when it is turned down. */
  readonly isSearch = input(false);
  /** It was submitted with a field missing or wrong. */
  readonly incomplete = output<void>();

  protected submit(form: HTMLFormElement): void {
    if (isFormComplete(form)) void this.saving.run(this.save(), { done: () => this._modalHandle.close() });
    else this.incomplete.emit();
  }
}
