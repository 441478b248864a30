import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { UserService } from '../../../core/session/user-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { UserDefinedGroup } from '../../services/groups-service';
import { GroupKeeper } from '../group-keeper';

/** Groups of one kind; those that are the user's to change carry what changes them. */
@Component({
  selector: 'groups-table',
  imports: [I18nPipe, SvgUse, UiTable],
  templateUrl: './groups-table.html',
  styleUrl: './groups-table.scss',
})
export class GroupsTable {
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  /** The dialog around the table. */
  private readonly _modalHandle = inject(ModalHandle, { optional: true });
  private readonly _notificationService = inject(NotificationService);
  private readonly _user = inject(UserService).user;
  private _editedLast: UserDefinedGroup | null = null;

  readonly groups = input.required<readonly UserDefinedGroup[] | null>();
  readonly keeper = input.required<GroupKeeper>();

  /** An entry without an id stands for no group. */
  protected get listed(): UserDefinedGroup[] {
    return (this.groups() ?? []).filter(({ id }) => id !== null);
  }

  protected canUserModifyGroup({ owner_id }: UserDefinedGroup): boolean {
    return !!this._user && (this._user.adminLogin || owner_id === this._user.id);
  }

  protected editGroupName(group: UserDefinedGroup): void {
    const handle = this._modalDefaultService.showModalWithTemplates(
      'modal-edit-group-name',
      {
        groupName: group.name,
        onSubmit: async (name: string) => {
          if (name !== group.name) await this._saveName(group, name);
          handle.close();
        },
      },
      { title: 'GROUP.UPDATE_GROUP_NAME' },
    );
  }

  protected async updateGlobalPropertyOfGroup(group: UserDefinedGroup): Promise<void> {
    const global = !group.global;
    try {
      await this.keeper().edit({ group_id: group.id!, global });
      group.global = global;
    } catch {
      // The request layer has told it; the switch stays as it was.
    }
  }

  protected deleteGroup(group: UserDefinedGroup): void {
    const handle = this._modalDefaultService.showModalWithTemplates(
      'modal-confirm',
      {
        message: this._languageService.translate('GROUP.CONFIRM_GROUP_DELETION'),
        cancel: () => handle.cancel(),
        confirm: async () => {
          try {
            await this.keeper().delete({ group_id: group.id! });
            await this.keeper().afterDelete();
          } catch {
            // The request layer has told it.
          }
          handle.close();
        },
      },
      { title: 'GROUP.DELETE_GROUP' },
    );
  }

  protected async editMembers(group: UserDefinedGroup): Promise<void> {
    this._editedLast = group;
    group.disableEditGroupButton = true;
    try {
      // Only one group can be edited at a time: the one that was asked for last.
      await this.keeper().editMembers(group, () => group === this._editedLast && !this._modalHandle?.isClosed);
    } catch {
      // The request layer has told it.
    } finally {
      group.disableEditGroupButton = false;
    }
  }

  private async _saveName(group: UserDefinedGroup, name: string): Promise<void> {
    await this.keeper().edit({ group_id: group.id!, name });
    this.keeper().afterRename(group, name);
    this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.GROUP_NAME_CHANGED' });
  }
}
