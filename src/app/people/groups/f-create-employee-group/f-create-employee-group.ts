import { Component, OnDestroy, inject } from '@angular/core';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { GroupsService } from '../../services/groups-service';
import { mapToIds } from '../../services/learner-records';
import { EmployeeRecord, TeachersService } from '../../services/teachers-service';
import { GroupForm, NewGroup } from '../group-form/group-form';
import { pageBeneath } from '../page-beneath';
import { loadEmployees } from '../../services/load-employees';

/** Makes a group of the colleagues who are picked. */
@Component({
  selector: 'f-create-employee-group',
  imports: [GroupForm],
  template: `
    <group-form
      caption="ROLE.EMPLOYEES"
      [members]="selectedEmployees"
      [openPicker]="openEmployeesModal"
      [create]="create"
      [reload]="reload"
    />
  `,
})
export class FCreateEmployeeGroup implements OnDestroy {
  private readonly _groupsService = inject(GroupsService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _nobody: EmployeeRecord[] = [];
  private readonly _before = [...(this._teachersService.selectedTeachers ?? [])];
  private readonly _isPageThere = pageBeneath();
  private _isMade = false;

  /** A picker beneath gets its picks back as they were when no group is made. */
  ngOnDestroy(): void {
    this._teachersService.selectedTeachers = !this._isMade && this._isPageThere() ? this._before : [];
    this._teachersService.filteredTeachers = this._teachersService.employees;
  }

  protected get selectedEmployees(): EmployeeRecord[] {
    return this._teachersService.selectedTeachers ?? this._nobody;
  }

  protected readonly openEmployeesModal = async (): Promise<void> => {
    const teachers = await loadEmployees(this._teachersService);
    const handle: ModalHandle = this._modalDefaultService.showModalWithTemplates(
      'modal-add-teachers',
      { teachers, isSave: true, onSubmit: () => handle.close() },
      { title: 'GROUP.SELECT_GROUP_MEMBERS' },
    );
  };

  protected readonly create = async (group: NewGroup) => {
    await this._groupsService.saveEmployeeGroupInDb({ ...group, employee_ids: mapToIds(this.selectedEmployees) });
    this._isMade = true;
  };

  protected readonly reload = () => this._groupsService.getEmployeeGroupsDataFromDb();
}
