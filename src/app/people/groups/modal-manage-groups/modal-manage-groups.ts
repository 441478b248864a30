import { Component, inject } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { LEmployeeGroups } from '../l-employee-groups/l-employee-groups';
import { LGroups } from '../l-groups/l-groups';

/** The groups of learners or of colleagues, and the way to a new one. */
@Component({
  selector: 'modal-manage-groups',
  imports: [ColonPipe, I18nPipe, LEmployeeGroups, LGroups, SvgUse],
  template: `
    <div class="modal__body">
      <div class="top">
        <svg-use [name]="selectedGroupsType.icon" />
        <label for="group-type">{{ 'GROUP.GROUP_TYPE' | i18n | colon }}</label>
        <select
          id="group-type"
          class="select"
          (change)="selectedGroupsType = groupTypes[$any($event.target).selectedIndex]"
        >
          @for (type of groupTypes; track type.key) {
            <option [selected]="type === selectedGroupsType">{{ type.title | i18n }}</option>
          }
        </select>
        <button type="button" class="button" (click)="openAddGroupModal()">
          <svg-use name="plus" class="_small" />
          {{ 'GROUP.NEW_GROUP' | i18n }}
        </button>
      </div>
      @if (selectedGroupsType.key === 'learners') {
        <l-groups />
      } @else {
        <l-employee-groups />
      }
    </div>
  `,
  styleUrl: './modal-manage-groups.scss',
})
export class ModalManageGroups {
  private readonly _modalDefaultService = inject(ModalDefaultService);

  protected readonly groupTypes = [
    { title: 'ROLE.LEARNERS', key: 'learners', icon: 'learner' },
    { title: 'ROLE.EMPLOYEES', key: 'employees', icon: 'teacher' },
  ];
  protected selectedGroupsType = this.groupTypes[0];

  protected openAddGroupModal(): void {
    const scope = { isEmployeeGroups: this.selectedGroupsType.key === 'employees' };
    this._modalDefaultService.showModalWithTemplates('modal-create-group', scope, { title: 'GROUP.CREATE_GROUP' });
  }
}
