import { Component, Injector, OnDestroy, OnInit, inject, input } from '@angular/core';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { GroupsService } from '../../services/groups-service';
import { LearnerRecord, mapToIds } from '../../services/learner-records';
import { LeaversService } from '../../services/leavers-service';
import { StudentsService } from '../../services/students-service';
import { StudentsServiceBase } from '../../services/students-service-base';
import { GroupForm, NewGroup } from '../group-form/group-form';
import { pageBeneath } from '../page-beneath';

/** Makes a group of the learners who are picked. */
@Component({
  selector: 'f-create-group',
  imports: [GroupForm],
  template: `
    <group-form
      caption="ROLE.LEARNERS"
      [members]="activeUsersService.selectedStudents"
      [openPicker]="openLearnerSelectModal"
      [create]="create"
      [reload]="reload"
    />
  `,
})
export class FCreateGroup implements OnInit, OnDestroy {
  private readonly _isPageThere = pageBeneath();
  private readonly _groupsService = inject(GroupsService);
  private readonly _injector = inject(Injector);
  private readonly _modalDefaultService = inject(ModalDefaultService);

  readonly isLeavers = input(false);
  /** The picks are those of the page beneath: it keeps them, and gets them back as they were when no group is made. */
  readonly isSave = input(false);

  protected activeUsersService!: StudentsServiceBase;
  private _before: LearnerRecord[] = [];
  private _isMade = false;

  ngOnInit(): void {
    this.activeUsersService = this._injector.get(this.isLeavers() ? LeaversService : StudentsService);
    this._before = [...this.activeUsersService.selectedStudents];
  }

  ngOnDestroy(): void {
    const isPageThere = this._isPageThere();
    if (this.isSave()) {
      if (!this._isMade && isPageThere) this.activeUsersService.selectedStudents = this._before;
      return;
    }
    this.activeUsersService.selectedStudents = isPageThere ? this._before : [];
    this._listEverybody();
  }

  protected readonly openLearnerSelectModal = async (): Promise<void> => {
    // The picker opens with empty filters, so it lists everybody, and not what was searched for last.
    await this.activeUsersService.getStudents();
    this._listEverybody();
    this._modalDefaultService.showModalWithTemplates(
      'modal-select-learners',
      { isSave: true, statusFilter: true, isLeavers: this.isLeavers() },
      { title: 'GROUP.SELECT_GROUP_MEMBERS' },
    );
  };

  protected readonly create = async (group: NewGroup) => {
    const learner_ids = mapToIds(this.activeUsersService.selectedStudents);
    await this._groupsService.saveGroupInDb({ ...group, learner_ids });
    this._isMade = true;
  };

  protected readonly reload = () => this._groupsService.getGroupsDataFromDb();

  private _listEverybody(): void {
    this.activeUsersService.filteredStudents = this.activeUsersService.students.students;
  }
}
