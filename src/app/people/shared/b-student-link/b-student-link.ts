import { Component, inject, input } from '@angular/core';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { LearnerRecord } from '../../services/learner-records';
import { LearnerOpener } from '../learner-opener';
import { PrSStudent } from '../pr-s-student/pr-s-student';

/** A learner whose pages a tap opens. */
@Component({
  selector: 'b-student-link',
  imports: [PrSStudent, SvgUse],
  template: `
    <button type="button" (click)="learnerOpener.open(student().id)">
      <pr-s-student [student]="student()" />
      <svg-use name="next" class="_small _turns" />
    </button>
  `,
  styleUrl: './b-student-link.scss',
})
export class BStudentLink {
  protected readonly learnerOpener = inject(LearnerOpener);

  readonly student = input.required<LearnerRecord>();
}
