import { Component, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { isFormComplete } from '../../../ui/forms/is-form-complete';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';

/** The name of a new or renamed area. */
@Component({
  selector: 'f-manage-area',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form novalidate (submit)="submit($event, name)">
      <div class="modal__body">
        <b-input-container caption="AREA.NAME">
          <input #name withFloatLabel type="text" autocomplete="off" required [value]="area() ?? ''" />
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog="ACTION_WORD.CLOSE"></button>
        <button type="submit" class="button _main" [busy]="saving">{{ 'ACTION_WORD.SAVE' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FManageArea {
  private readonly _modalHandle = inject(ModalHandle);
  protected readonly saving = new Action();

  /** The name to start with. */
  readonly area = input<string>();
  readonly onSubmit = input.required<(name: string) => Promise<unknown>>();

  protected submit(event: Event, field: HTMLInputElement): void {
    event.preventDefault();
    field.value = field.value.trim();
    if (!isFormComplete(field.form!)) return;
    void this.saving.run(() => this.onSubmit()(field.value), { done: () => this._modalHandle.close() });
  }
}
