import { Component, OnDestroy, inject, input } from '@angular/core';
import { GroupsService } from '../../services/groups-service';
import { StudentsService } from '../../services/students-service';
import { FStudentSearch } from '../../shared/f-student-search/f-student-search';
import { LStudentSearch } from '../../shared/l-student-search/l-student-search';

/** Changes who belongs to a group of learners; the search form has the button that saves it. */
@Component({
  selector: 'b-edit-groups',
  imports: [FStudentSearch, LStudentSearch],
  template: `
    <f-student-search [usersService]="studentsService" [statusFilter]="true" [statusFilterValue]="status()" />
    <l-student-search />
  `,
  styleUrls: ['../../shared/halves.scss', '../../shared/low-halves.scss'],
})
export class BEditGroups implements OnDestroy {
  private readonly _groupsService = inject(GroupsService);
  protected readonly studentsService = inject(StudentsService);

  readonly status = input<string | null>();

  ngOnDestroy(): void {
    this._groupsService.selectedMembers = null;
  }
}
