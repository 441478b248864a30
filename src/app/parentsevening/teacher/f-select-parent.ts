import { Component, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { LearnerContact } from '../../records/services/contacts-data-service';
import { ChoiceForm } from '../edits/choice-form';
import { parentName } from '../parent-name';

/** Which of a learner's parents the schedule is printed for. */
@Component({
  selector: 'f-select-parent',
  imports: [ChoiceForm],
  template: `
    <choice-form
      label="FORM_SELECT.SELECT_PARENT"
      submitText="ACTION_WORD.ADD"
      [items]="scope().parents"
      [itemLabel]="parentName"
      [onChoice]="choose"
    />
  `,
})
export class FSelectParent {
  readonly scope = input.required<{
    parents: LearnerContact[];
    onTeacherSelect: (choice: { parent_id: string }) => unknown;
  }>();

  protected readonly parentName = parentName;
  /** The dialog does not wait for the file. */
  protected readonly choose = ({ id }: LearnerContact) =>
    void Promise.resolve(this.scope().onTeacherSelect({ parent_id: id })).catch(reportFault);
}
