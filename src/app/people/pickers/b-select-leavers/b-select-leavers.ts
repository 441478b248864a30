import { Component, OnDestroy, inject, input } from '@angular/core';
import { LeaversService } from '../../services/leavers-service';
import { FStudentSearch } from '../../shared/f-student-search/f-student-search';
import { LUsersSearch } from '../../shared/l-users-search/l-users-search';

/** Picks people who have left the school; the opener reads them in `selectedStudents` of the leavers' service. */
@Component({
  selector: 'b-select-leavers',
  imports: [FStudentSearch, LUsersSearch],
  template: `
    <f-student-search
      usersType="Leavers"
      [usersService]="leaversService"
      [employeeId]="employeeId()"
      [learnerIds]="learnerIds()"
      [statusFilter]="!!statusFilter()"
    />
    <l-users-search
      [awaits]="leaversService.search"
      title="FORM_SELECT.LEAVERS_SELECTED"
      [filteredUsers]="leaversService.filteredStudents"
      [selectedUsers]="leaversService.selectedStudents"
      [getPhoto]="getPhoto"
      [getDefaultPhoto]="getDefaultPhoto"
      (selectedUsersChange)="leaversService.selectedStudents = $event"
    />
  `,
  styleUrls: ['../../shared/halves.scss', '../../shared/low-halves.scss'],
})
export class BSelectLeavers implements OnDestroy {
  protected readonly leaversService = inject(LeaversService);

  /** The picks stay for the opener when the picker has closed. */
  readonly isSave = input<boolean>();
  readonly employeeId = input<string | null>();
  readonly learnerIds = input<string[] | null>();
  readonly statusFilter = input<boolean>();

  protected readonly getPhoto = (item: { photosId: string[] }) => this.leaversService.students.getPhotos(item.photosId);
  protected readonly getDefaultPhoto = () => this.leaversService.getDefaultPhoto();

  ngOnDestroy(): void {
    this.leaversService.filteredStudents = this.leaversService.students.students;
    if (!this.isSave()) this.leaversService.clearSelectedStudents();
  }
}
