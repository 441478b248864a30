import { Component, input } from '@angular/core';
import { markTold } from '../../../core/faults/faults';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../../ui/forms/edit-form';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';

/** A note of what was done about an absence. */
@Component({
  selector: 'f-activity-log',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.ADD" complaint="FORM_FIELD.FILL_REQUIRED_FIELD" [save]="() => add(notes.value)">
      <b-input-container caption="ABSENCE_MANAGEMENT.ACTIVITY">
        <textarea #notes withFloatLabel name="notes" rows="4" required></textarea>
      </b-input-container>
    </edit-form>
  `,
})
export class FActivityLog {
  /** Gives true once the note is saved. */
  readonly onAdd = input.required<(notes: string) => Promise<boolean>>();

  protected async add(notes: string): Promise<void> {
    if (!(await this.onAdd()(notes))) throw markTold({});
  }
}
