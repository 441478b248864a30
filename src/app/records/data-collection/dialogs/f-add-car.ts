import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { CarItem } from '../../services/data-collection-records';

@Component({
  selector: 'f-add-car',
  imports: [BInputContainer, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form
      #form
      novalidate
      (submit)="
        $event.preventDefault();
        submit(form, {
          model: model.value.trim(),
          colour: colour.value.trim(),
          registration: registration.value.trim(),
        })
      "
    >
      <div class="modal__body">
        <b-input-container caption="CAR.MODEL"><input #model withFloatLabel type="text" required /></b-input-container>
        <b-input-container caption="CAR.COLOUR"
          ><input #colour withFloatLabel type="text" required
        /></b-input-container>
        <b-input-container caption="CAR.REGISTRATION"
          ><input #registration withFloatLabel type="text" required
        /></b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FAddCar {
  private readonly _isComplete = injectFormCheck();
  private readonly _modalHandle = inject(ModalHandle);

  readonly addCar = input.required<(car: CarItem) => void>();

  protected submit(form: HTMLFormElement, car: CarItem): void {
    if (this._modalHandle.isClosed || !this._isComplete(form)) return;
    this.addCar()(car);
    this._modalHandle.close();
  }
}
