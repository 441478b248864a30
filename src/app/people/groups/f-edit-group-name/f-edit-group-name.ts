import { Component, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';

/** Gives a group another name; whoever opened it saves the name and closes it. */
@Component({
  selector: 'f-edit-group-name',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form novalidate (submit)="$event.preventDefault(); save(field.value)">
      <div class="modal__body">
        <b-input-container caption="GROUP.GROUP_NAME_CAPITALISE">
          <input #field withFloatLabel type="text" name="group_name" autocomplete="off" [value]="groupName() ?? ''" />
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="saving">
          {{ 'ACTION_WORD.SAVE' | i18n }}
        </button>
      </div>
    </form>
  `,
})
export class FEditGroupName {
  readonly groupName = input<string>();
  readonly onSubmit = input<(name: string) => unknown>();

  protected readonly saving = new Action();

  protected save(name: string): void {
    void this.saving.run(() => this.onSubmit()?.(name.trim()));
  }
}
