import { Component, input } from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../../ui/forms/edit-form';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';

/** Gives a group another name. */
@Component({
  selector: 'f-edit-group-name',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.SAVE" [save]="() => onSubmit()?.(field.value.trim())">
      <b-input-container caption="GROUP.GROUP_NAME_CAPITALISE">
        <input #field withFloatLabel type="text" name="group_name" autocomplete="off" [value]="groupName() ?? ''" />
      </b-input-container>
    </edit-form>
  `,
})
export class FEditGroupName {
  readonly groupName = input<string>();
  readonly onSubmit = input<(name: string) => unknown>();
}
