/*
 * Browses the folders one at a time and hands the chosen one to the select function, with dialogs
 * on the way to create, rename and delete. openFolder fills model, and the other methods work on
 * currentFolder, which is derived from it. Each dialog copies the ids it needs when it opens, so
 * its target stays the same if another folder is opened meanwhile. Closing after a choice is left
 * to the function passed as select.
 */
import { Component, Injector, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { Action } from '../../../../core/flow/action';
import { Creation } from '../../../../core/flow/creation';
import { Latest } from '../../../../core/flow/latest';
import { Opened } from '../../../../core/flow/opened';
import { unlessGone } from '../../../../core/flow/unless-gone';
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
  /**
   * A function and not an output, because saving needs the promise to follow the work that the
   * choice starts.
   */
  readonly select = input.required<(folderId: Id) => Promise<unknown>>();

  protected readonly sameId = sameId;
  protected readonly loading = new Latest();
  protected readonly saving = new Action();
  /**
   * Null until the first listing has arrived; currentFolder then asks getCurrentFolder with
   * undefined.
   */
  protected model: FolderListing | null = null;

  protected get currentFolder() {
    return getCurrentFolder(this.model?.location);
  }

  ngOnInit(): void {
    // Inputs are not set yet in the constructor, so the first load waits for this hook.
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
        // Without a first listing there is nothing to choose from, so the dialog closes. When a
        // later folder fails to load, model still holds the one before and the dialog stays.
        if (!this.model) this._modalHandle.close();
      });
  }

  protected selectFolder(): void {
    void this.saving.run(() => this.select()(this.currentFolder.id), { done: () => this._tellSuccess() });
  }

  protected showAddNewModal(): void {
    // Taken once: the check for equal names, the new folder's parent and the reload all refer to
    // this folder.
    const { id } = this.currentFolder;
    const read = async (name: string) => {
      const { folders } = await this._service.getDocumentFoldersFromDb(id);
      // Names must match exactly, so "plans" is no match for "Plans". More than one folder can
      // come back.
      return folders.filter((folder) => folder.name === name);
    };
    const creating = new Creation<string>({ read }, this._injector);
    const save = async (name: string) => {
      // The success message waits for this; a rejection skips it and goes on to whoever called
      // save.
      await creating.send(name, (once) => this._service.createFolder({ name, parent_folder_id: id }, once));
      this._tellSuccess();
    };
    const form = { label: 'FOLDER.NAME', action: 'ACTION_WORD.ADD', save, reload: () => this.openFolder(id) };
    const title = 'FOLDER.CREATE_FOLDER';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-create-folder', form, { title }));
  }

  protected showRenameModal(): void {
    const { id, name } = this.currentFolder;
    // Made outside save, so that repeated tries in the same dialog start from the name as it was
    // when the dialog opened.
    const opened = new Opened(name);
    const save = async (entered: string) => {
      await opened.save(entered, {
        // The folder's own listing is read again and its name taken from the location, since that
        // is where a listing says which folder it belongs to.
        read: async () => getCurrentFolder((await this._service.getDocumentFoldersFromDb(id)).location).name,
        write: (name) => this._service.updateFolder({ folder_id: id, name }),
        replaces: this._askToReplace(({ now }) => String(now)),
      });
      this._tellSuccess();
    };
    const form = { label: 'FOLDER.NAME', text: name, save, reload: () => this.openFolder(id) };
    const title = 'FOLDER.RENAME_FOLDER';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-rename-folder', form, { title }));
  }

  protected showDeleteModal(): void {
    // The parent has to be noted before the deletion, as it is needed afterwards both for reading
    // and for going back.
    const { id, name, parent_folder_id } = this.currentFolder;
    void this._modalDefaultService.confirm({
      message: 'FOLDER.CONFIRM_FOLDER_REMOVAL',
      deletes: true,
      params: { NAME: name },
      signal: this._life,
      // The question closes after a refusal too.
      onYes: async () => {
        // Reads the parent's listing, where the folder's presence among the children tells whether
        // it still exists. The assertion relies on the current folder having a parent.
        const read = async () => (await this._service.getDocumentFoldersFromDb(parent_folder_id!)).folders;
        // A separate Action for this question, so that the deletion does not occupy saving, which
        // belongs to the choice of a folder.
        await new Action().run(() => unlessGone(id, { send: () => this._service.deleteFolder(id), read }), {
          done: () => this._tellSuccess(),
          // Goes up one level, because the deleted folder has no listing to return to.
          reload: () => this.openFolder(parent_folder_id!),
        });
      },
    });
  }

  private _tellSuccess(): void {
    this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
  }
}
