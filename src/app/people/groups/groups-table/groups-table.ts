import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Action, Actions } from '../../../core/flow/action';
import { Answer } from '../../../core/flow/answer';
import { Latest } from '../../../core/flow/latest';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { AskAgain } from '../../../ui/layout/ask-again';
import { Awaits } from '../../../ui/layout/awaits';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { UserDefinedGroup } from '../../services/groups-service';
import { GroupKeeper } from '../group-keeper';

/** Groups of one kind; those that are the user's to change carry what changes them. */
@Component({
  selector: 'groups-table',
  imports: [AskAgain, Awaits, BLoader, Busy, ColonPipe, I18nPipe, SvgUse, UiEmpty, UiTable],
  templateUrl: './groups-table.html',
  styleUrl: './groups-table.scss',
})
export class GroupsTable implements OnInit {
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  /** The dialog around the table. */
  private readonly _modalHandle = inject(ModalHandle, { optional: true });
  private readonly _notificationService = inject(NotificationService);
  private readonly _user = inject(UserService).user;
  /** Only one group can be edited at a time: the one that was asked for last. */
  private readonly _editor = new Latest();

  readonly groups = input.required<readonly UserDefinedGroup[] | null>();
  readonly keeper = input.required<GroupKeeper>();

  /** Colleagues share groups, and delete them, long after the user has signed in. */
  protected readonly loading = new Answer<string, unknown>(() => this.keeper().load());
  protected readonly sharings = new Actions<UserDefinedGroup>();
  protected readonly openings = new Actions<UserDefinedGroup>(() => new Action('load'));

  ngOnInit(): void {
    this._reload();
  }

  /** An entry without an id stands for no group. */
  protected get listed(): UserDefinedGroup[] {
    return (this.groups() ?? []).filter(({ id }) => id !== null);
  }

  protected canUserModifyGroup({ owner_id }: UserDefinedGroup): boolean {
    return !!this._user && (this._user.adminLogin || sameId(owner_id, this._user.id));
  }

  protected editGroupName(group: UserDefinedGroup): void {
    this._modalDefaultService.showModalWithTemplates(
      'modal-edit-group-name',
      {
        label: 'GROUP.GROUP_NAME_CAPITALISE',
        text: group.name,
        isOptional: true,
        save: (name) => name !== group.name && this._saveName(group, name),
      },
      { title: 'GROUP.UPDATE_GROUP_NAME' },
    );
  }

  protected async updateGlobalPropertyOfGroup(group: UserDefinedGroup): Promise<void> {
    const global = !group.global;
    await this.sharings.of(group).run(() => this.keeper().edit({ group_id: group.id!, global }), {
      done: () => (group.global = global),
      reload: () => this._reload(),
    });
  }

  protected deleteGroup(group: UserDefinedGroup): void {
    const keeper = this.keeper();
    void this._modalDefaultService.confirm({
      title: 'GROUP.DELETE_GROUP',
      message: 'GROUP.CONFIRM_GROUP_DELETION',
      deletes: true,
      params: { NAME: group.name },
      // The question goes also when the school refuses. It may have been deleted elsewhere.
      onYes: async () => {
        await new Action().run(() => keeper.delete({ group_id: group.id! }));
        this._reload();
      },
    });
  }

  protected async editMembers(group: UserDefinedGroup): Promise<void> {
    const isGone = () => this._destroyRef.destroyed || this._modalHandle?.isClosed;
    const open = (isWanted: () => boolean) => this.keeper().editMembers(group, () => isWanted() && !isGone());
    await this.openings.of(group).run(() => this._editor.run(open));
  }

  private async _saveName(group: UserDefinedGroup, name: string): Promise<void> {
    await this.keeper().edit({ group_id: group.id!, name });
    group.name = name;
    this._reload();
    this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.GROUP_NAME_CHANGED' });
  }

  /** A change is saved, whatever becomes of the new list. */
  private _reload(): void {
    this.loading.ask('groups').catch(reportFault);
  }
}
