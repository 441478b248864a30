import { Component, inject } from '@angular/core';
import { StudentsService } from '../../people/services/students-service';
import { FStudentSearch } from '../../people/shared/f-student-search/f-student-search';
import { LStudentSearch } from '../../people/shared/l-student-search/l-student-search';

/** First: whose documents the message is about. */
@Component({
  selector: 'learners-step',
  imports: [FStudentSearch, LStudentSearch],
  template: `
    <f-student-search title="FORM_SELECT.SELECT_LEARNERS_CAPITALISE" [usersService]="studentsService" />
    <l-student-search />
  `,
  styleUrls: ['../../people/shared/halves.scss', './steps.scss'],
})
export class LearnersStep {
  protected readonly studentsService = inject(StudentsService);
}
