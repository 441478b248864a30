import { Component, OnDestroy, OnInit, inject, input } from '@angular/core';
import { EmployeeRecord, TeachersService } from '../../services/teachers-service';
import { FAddTeachers } from '../../shared/f-add-teachers/f-add-teachers';
import { LUsersSearch } from '../../shared/l-users-search/l-users-search';

/** Picks staff; the opener reads them in `selectedTeachers` of the teachers' service. */
@Component({
  selector: 'b-select-teachers',
  imports: [FAddTeachers, LUsersSearch],
  template: `
    <f-add-teachers #staff [teachers]="teachers()" [onSubmit]="onSubmit()" />
    <l-users-search
      [awaits]="staff.search"
      title="FORM_SELECT.TEACHERS_SELECTED"
      [filteredUsers]="teachersService.filteredTeachers"
      [selectedUsers]="teachersService.selectedTeachers"
      [singleSelect]="!!singleSelect()"
      [getPhoto]="getPhoto"
      [getDefaultPhoto]="getDefaultPhoto"
      (selectedUsersChange)="teachersService.selectedTeachers = $event"
    />
  `,
  styleUrls: ['../../shared/halves.scss', '../../shared/low-halves.scss'],
})
export class BSelectTeachers implements OnInit, OnDestroy {
  protected readonly teachersService = inject(TeachersService);

  readonly teachers = input<EmployeeRecord[] | null>();
  readonly singleSelect = input<boolean>();
  /** The picks stay for the opener when the picker has closed. */
  readonly isSave = input<boolean>();
  readonly onSubmit = input<() => unknown>();

  protected readonly getPhoto = (item: { photosId: string[] }) => this.teachersService.getTeacherPhoto(item);
  protected readonly getDefaultPhoto = () => this.teachersService.getDefaultPhoto();

  ngOnInit(): void {
    this.teachersService.filteredTeachers = this.teachers() ?? [];
  }

  ngOnDestroy(): void {
    if (this.isSave()) return;
    this.teachersService.selectedTeachers = [];
    this.teachersService.filteredTeachers = this.teachersService.employees;
  }
}
