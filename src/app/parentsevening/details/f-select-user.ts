import { Component, input } from '@angular/core';
import { EmployeeRecord } from '../../people/services/teachers-service';
import { ChoiceForm } from '../edits/choice-form';

interface SelectUserScope {
  /** A translation key, as is `btnSubmitText`. */
  placeholder: string;
  btnSubmitText: string;
  users: EmployeeRecord[];
  onSubmit: (choice: { userId: string }) => Promise<unknown>;
  reload?: () => unknown;
}

/** Chooses one member of staff. */
@Component({
  selector: 'f-select-user',
  imports: [ChoiceForm],
  template: `
    <choice-form
      [label]="scope().placeholder"
      [submitText]="scope().btnSubmitText"
      [items]="scope().users"
      [itemLabel]="nameOf"
      [onChoice]="choose"
      [reload]="scope().reload"
    />
  `,
})
export class FSelectUser {
  readonly scope = input.required<SelectUserScope>();

  protected readonly nameOf = (user: EmployeeRecord) => user.fullName ?? '';
  protected readonly choose = ({ id }: EmployeeRecord) => this.scope().onSubmit({ userId: id });
}
