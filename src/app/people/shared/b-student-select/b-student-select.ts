import { Component, inject, input } from '@angular/core';
import { LearnerRecord } from '../../services/learner-records';
import { StudentsService } from '../../services/students-service';
import { togglePick } from '../picks';
import { PrSStudent } from '../pr-s-student/pr-s-student';

/** The flags keep a learner picked or unpicked as they are; the second is spelled as its callers write it. */
export interface PickableLearner extends LearnerRecord {
  loading?: boolean;
  isNotAvailable?: boolean;
}

/** A learner to pick or unpick. */
@Component({
  selector: 'b-student-select',
  imports: [PrSStudent],
  template: `
    <label class="check">
      <input
        type="checkbox"
        [checked]="isSelected(student().id)"
        [disabled]="student().loading || student().isNotAvailable"
        (change)="selectStudent()"
      />
      <pr-s-student [student]="student()" />
    </label>
  `,
  styleUrl: './b-student-select.scss',
})
export class BStudentSelect {
  private readonly _studentsService = inject(StudentsService);

  readonly student = input.required<PickableLearner>();

  isSelected(id: string): boolean {
    return this._studentsService.isSelected(id);
  }

  selectStudent(): void {
    const student = this.student();
    this._studentsService.selectedStudents = togglePick(student, this._studentsService.selectedStudents);
  }
}
