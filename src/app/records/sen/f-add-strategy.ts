import { Component, inject, input } from '@angular/core';
import { Creation } from '../../core/flow/creation';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { injectFormCheck } from '../../ui/forms/form-check';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { SenDataService, Strategy } from './sen-data-service';

@Component({
  selector: 'f-add-strategy',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form
      #form
      novalidate
      autocomplete="off"
      (submit)="$event.preventDefault(); addNewStrategy(form, title.value, strategy.value)"
    >
      <div class="modal__body">
        <b-input-container caption="SEN.TITLE"><input #title withFloatLabel type="text" required /></b-input-container>
        <b-input-container caption="SEN.STRATEGY">
          <input #strategy withFloatLabel type="text" required />
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="saving">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FAddStrategy {
  private readonly _isComplete = injectFormCheck('FORM_FIELD.FILL_FIELDS');
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _senDataService = inject(SenDataService);

  readonly learnerId = input.required<string>();

  protected readonly saving = new Creation<Omit<Strategy, 'id'>>({
    known: () => this._senDataService.sen[this.learnerId()]?.strategies,
    read: async ({ title }) => {
      const { strategies } = await this._senDataService.read(this.learnerId());
      return (strategies ?? []).filter((strategy) => strategy.title === title);
    },
  });

  protected addNewStrategy(form: HTMLFormElement, title: string, strategy: string): void {
    if (this._modalHandle.isClosed || !this._isComplete(form)) return;
    const learnerId = this.learnerId();
    const texts = { title: title.trim(), strategy: strategy.trim() };
    void this.saving.make(texts, (once) => this._senDataService.addStrategy(learnerId, texts, once), {
      done: () => this._modalHandle.close(),
      reload: () => this._senDataService.addNewSenStrategyFromDb(learnerId),
    });
  }
}
