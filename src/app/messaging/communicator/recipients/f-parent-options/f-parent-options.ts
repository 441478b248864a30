import { Component, inject } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { PermissionService } from '../../../../core/session/permission-service';
import { Busy } from '../../../../ui/forms/busy';
import { CancelDialog } from '../../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { CommunicatorDataService } from '../../../services/communicator-data-service';

const RESPONSIBILITIES = { true: 'COMMON.YES', false: 'COMMON.NO', ignore: 'ACTION_WORD.IGNORE' };

/** Which of the learners' contacts count as their parents for this message. */
@Component({
  selector: 'f-parent-options',
  imports: [BSelect, Busy, CancelDialog, I18nPipe],
  template: `
    <div class="modal__body">
      <b-select
        label="STUDENT_ACCOUNT_DETAILS.MAXIMUM_PRIORITY"
        placeholder="-"
        itemValue="value"
        [items]="maxPriorityOptions"
        [isSearchable]="false"
        [(value)]="data.maxPriority"
      />
      <b-select
        label="STUDENT_ACCOUNT_DETAILS.PARENTAL_RESPONSIBILITY"
        placeholder="-"
        itemValue="value"
        [items]="parentalResponsibilityOptions"
        [isSearchable]="false"
        [(value)]="data.parentalResponsibility"
      />
    </div>
    <div class="modal__foot">
      <button cancelDialog></button>
      <button type="button" class="button _main" [busy]="saving" (click)="onSubmit()">
        {{ 'ACTION_WORD.SAVE' | i18n }}
      </button>
    </div>
  `,
})
export class FParentOptions {
  private readonly _choice = inject(CommunicatorDataService).choice;
  private readonly _languageService = inject(LanguageService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _permissionService = inject(PermissionService);

  protected readonly data = this._choice.recipientsData;
  protected readonly saving = new Action();
  protected readonly maxPriorityOptions = Object.entries(this._setting('options.max_priority') || {}).map(
    ([value, name]) => ({ name, value }),
  );
  protected readonly parentalResponsibilityOptions = Object.entries(RESPONSIBILITIES).map(([value, key]) => ({
    name: this._languageService.translate(key),
    value,
  }));

  /** The first opening starts from the school's own rules. */
  constructor() {
    if (this.data.parentalResponsibility) return;
    const priority = this._setting('max_priority');
    const responsibility = this._setting('parental_responsibility');
    this.data.maxPriority = priority == null ? null : String(priority);
    this.data.parentalResponsibility = typeof responsibility === 'string' ? responsibility.toLowerCase() : 'false';
  }

  protected onSubmit(): void {
    void this.saving.run(() => this._choice.applyParentOptions(), { done: () => this._modalHandle.close() });
  }

  private _setting(name: string): unknown {
    return this._permissionService.getCapabilityValue(`communicator.parent_identification.${name}`);
  }
}
