import { Component, inject } from '@angular/core';
import { StudentsService } from '../../services/students-service';
import { FStudentSearch } from '../../shared/f-student-search/f-student-search';
import { LStudentSearch } from '../../shared/l-student-search/l-student-search';

/** The school's learners: finds one and leads into their pages. */
@Component({
  selector: 'b-learners',
  imports: [FStudentSearch, LStudentSearch],
  template: `
    <f-student-search title="ACTION_WORD.SEARCH" [single]="true" [usersService]="studentsService" />
    <l-student-search />
  `,
  styleUrls: ['../../shared/halves.scss', '../../shared/low-halves.scss'],
})
export class BLearners {
  protected readonly studentsService = inject(StudentsService);
}
