import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ContactDetailItem, DetailKind } from '../../services/data-collection-records';

/** Asks for one more e-mail address or telephone number; its location is chosen in the list. */
@Component({
  selector: 'f-create-field',
  imports: [BInputContainer, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form #form novalidate (submit)="$event.preventDefault(); submit(form, box)">
      <div class="modal__body">
        <b-input-container [caption]="label()">
          <input
            #box
            withFloatLabel
            required
            autocomplete="off"
            [type]="kind() === 'emails' ? 'email' : 'text'"
            [inputMode]="kind() === 'emails' ? 'email' : 'tel'"
          />
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FCreateField {
  private readonly _isComplete = injectFormCheck();
  private readonly _modalHandle = inject(ModalHandle);

  readonly label = input.required<string>();
  readonly kind = input.required<DetailKind>();
  readonly addItem = input.required<(item: ContactDetailItem) => void>();

  protected submit(form: HTMLFormElement, box: HTMLInputElement): void {
    if (this._modalHandle.isClosed || !this._isComplete(form)) return;
    this.addItem()({
      location: null,
      main: false,
      primary: false,
      [this.kind() === 'emails' ? 'address' : 'number']: box.value,
    });
    this._modalHandle.close();
  }
}
