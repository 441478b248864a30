import { Component, inject, input } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { LearnerRecord } from '../../services/learner-records';
import { PrSStudent } from '../pr-s-student/pr-s-student';

/** A learner whose pages a tap opens. */
@Component({
  selector: 'b-student-link',
  imports: [PrSStudent, SvgUse],
  template: `
    <button type="button" (click)="open()">
      <pr-s-student [student]="student()" />
      <svg-use name="next" class="_small _turns" />
    </button>
  `,
  styleUrl: './b-student-link.scss',
})
export class BStudentLink {
  private readonly _stateService = inject(StateService);

  readonly student = input.required<LearnerRecord>();

  protected open(): void {
    void this._stateService.go('student', { studentId: this.student().id });
  }
}
