import { Component, OnDestroy, inject, input } from '@angular/core';
import { StudentsService } from '../../services/students-service';
import { FStudentSearch } from '../f-student-search/f-student-search';
import { LStudentSearch } from '../l-student-search/l-student-search';

/** Picks learners; the opener reads them in `selectedStudents` of the learners' service. */
@Component({
  selector: 'b-select-learners-recipients',
  imports: [FStudentSearch, LStudentSearch],
  template: `
    <f-student-search
      [usersService]="studentsService"
      [employeeId]="employeeId()"
      [learnerIds]="learnerIds()"
      [statusFilter]="!!statusFilter()"
    />
    <l-student-search />
  `,
  styleUrls: ['../halves.scss', '../low-halves.scss'],
})
export class BSelectLearnersRecipients implements OnDestroy {
  protected readonly studentsService = inject(StudentsService);

  /** The picks stay for the opener when the picker has closed. */
  readonly isSave = input<boolean>();
  readonly employeeId = input<string | null>();
  readonly learnerIds = input<string[] | null>();
  readonly statusFilter = input<boolean>();

  ngOnDestroy(): void {
    if (this.isSave()) return;
    this.studentsService.clearSelectedStudents();
    this.studentsService.filteredStudents = this.studentsService.students.students;
  }
}
