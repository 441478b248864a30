import { Component, Injector, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { Action } from '../../../../core/flow/action';
import { Creation } from '../../../../core/flow/creation';
import { Latest } from '../../../../core/flow/latest';
import { Opened } from '../../../../core/flow/opened';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { sameId } from '../../../../core/utilities/same-id';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { ClickOutside } from '../../../../ui/layout/click-outside';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { CancelDialog } from '../../../../ui/modals/cancel-dialog';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { ownDialogs, ownQuestions } from '../../../../ui/modals/own-dialogs';
import { injectReplaceQuestion } from '../../../../ui/modals/replace-question';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { BBreadcrumbs } from '../../b-breadcrumbs';
import { BTile } from '../../b-tile';
import { FolderListing, Id, getCurrentFolder } from '../../noticeboard-records';
import { NoticeboardService } from '../../noticeboard-service';

/** Walks the folders to choose one; on the way they can be made, renamed and deleted. */
@Component({
  selector: 'b-manage-folders',
  imports: [BBreadcrumbs, BLoader, BTile, Busy, CancelDialog, ClickOutside, I18nPipe, SvgUse, UiEmpty],
  templateUrl: './b-manage-folders.html',
  styleUrls: ['../../tiles.scss', './b-manage-folders.scss'],
})
export class BManageFolders implements OnInit {
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _injector = inject(Injector);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _service = inject(NoticeboardService);
  private readonly _own = ownDialogs();
  private readonly _life = ownQuestions();

  readonly folder_id = input.required<Id>();
  /** The folder that is being moved, which can't hold itself. */
  readonly disabledFolderId = input<Id>();
  readonly select = input.required<(folderId: Id) => Promise<unknown>>();

  protected readonly sameId = sameId;
  protected readonly loading = new Latest();
  protected readonly saving = new Action();
  protected model: FolderListing | null = null;

  protected get currentFolder() {
    return getCurrentFolder(this.model?.location);
  }

  ngOnInit(): void {
    this.openFolder(this.folder_id());
  }

  protected openFolder(id: Id): void {
    this.loading
      .run(
        () => this._service.getDocumentFoldersFromDb(id),
        (model) => (this.model = model),
      )
      .catch((failure) => {
        reportFault(failure);
        if (!this.model) this._modalHandle.close();
      });
  }

  protected selectFolder(): void {
    void this.saving.run(() => this.select()(this.currentFolder.id), { done: () => this._tellSuccess() });
  }

  protected showAddNewModal(): void {
    const { id } = this.currentFolder;
    const read = async (name: string) => {
      const { folders } = await this._service.getDocumentFoldersFromDb(id);
      return folders.filter((folder) => folder.name === name);
    };
    const creating = new Creation<string>({ read }, this._injector);
    const submit = async (name: string) => {
      const making = creating.send(name, (once) => this._service.createFolder({ name, parent_folder_id: id }, once));
      if (await this._change(making, id)) form.close();
    };
    const title = 'FOLDER.CREATE_FOLDER';
    const form: ModalHandle = this._modalDefaultService.showModalWithTemplates(
      'modal-create-folder',
      { submit },
      { title },
    );
    this._own(form);
  }

  protected showRenameModal(): void {
    const { id, name } = this.currentFolder;
    const opened = new Opened(name);
    const submit = async (entered: string) => {
      const renaming = opened.save(entered, {
        read: async () => getCurrentFolder((await this._service.getDocumentFoldersFromDb(id)).location).name,
        write: (name) => this._service.updateFolder({ folder_id: id, name }),
        replaces: this._askToReplace(({ now }) => String(now)),
      });
      await this._change(renaming, id);
      form.close();
    };
    const title = 'FOLDER.RENAME_FOLDER';
    const form: ModalHandle = this._modalDefaultService.showModalWithTemplates(
      'modal-rename-folder',
      { name, submit },
      { title },
    );
    this._own(form);
  }

  protected showDeleteModal(): void {
    const { id, name, parent_folder_id } = this.currentFolder;
    void this._modalDefaultService.confirm({
      message: 'FOLDER.CONFIRM_FOLDER_REMOVAL',
      deletes: true,
      params: { NAME: name },
      signal: this._life,
      // The question closes after a refusal too.
      onYes: async () => void (await this._change(this._service.deleteFolder(id), parent_folder_id!)),
    });
  }

  /** Whether the school has made the change; if so, the given folder is shown afresh. */
  private _change(call: Promise<unknown>, folderId: Id): Promise<boolean> {
    return new Action().run(() => call, { done: () => this._tellSuccess(), reload: () => this.openFolder(folderId) });
  }

  private _tellSuccess(): void {
    this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
  }
}
