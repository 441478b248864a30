import { Component, input } from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../../ui/forms/edit-form';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';

/** The name of a new or renamed area. */
@Component({
  selector: 'f-manage-area',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.SAVE" dismissal="ACTION_WORD.CLOSE" [save]="() => onSubmit()(name.value)">
      <b-input-container caption="AREA.NAME">
        <input #name withFloatLabel type="text" autocomplete="off" required [value]="area() ?? ''" />
      </b-input-container>
    </edit-form>
  `,
})
export class FManageArea {
  /** The name to start with. */
  readonly area = input<string>();
  readonly onSubmit = input.required<(name: string) => Promise<unknown>>();
}
