/*
 * Sets the learners and the form side by side, or stacked up to 740px, and passes the kind as the
 * form's type rather than pageType, which marks the record as a register's and leaves the
 * learners' panel without a title.
 */
import { Component, input } from '@angular/core';
import { RecordKind } from '../../services/behaviour-records';
import { FStudentPoints } from '../f-student-points/f-student-points';
import { LStudentPoints } from '../l-student-points/l-student-points';

/** The record form over a register. Its opener has loaded the school's lists. */
@Component({
  selector: 'modal-register-write',
  imports: [FStudentPoints, LStudentPoints],
  template: `
    <l-student-points [class]="scope().extraClass" />
    <f-student-points [type]="scope().type" />
  `,
  styles: `
    :host {
      --entries-top: var(--s1);

      display: flex;
    }

    @media (width <= 740px) {
      :host {
        flex-direction: column;
      }
    }
  `,
})
export class ModalRegisterWrite {
  readonly scope = input.required<{ extraClass: string; type: RecordKind }>();
}
