/*
 * Shows the folder listing that comes in through model and asks the service for another one when a
 * folder is opened, organising is switched or a move is done. The answer of a request is not kept
 * here: the promise from _load serves for completion and failure only. The pickers for folders and
 * documents share one function, which does the move and then calls back to reload.
 */
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../../core/session/permission-service';
import { BCheckbox } from '../../../../ui/forms/b-checkbox/b-checkbox';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { BBreadcrumbs } from '../../b-breadcrumbs';
import { BTile } from '../../b-tile';
import { folderPicker } from '../../folders/folder-picker';
import {
  Id,
  NoticeboardDocument,
  NoticeboardFolderListing,
  ROOT_FOLDER,
  getCurrentFolder,
} from '../../noticeboard-records';
import { NoticeboardService } from '../../noticeboard-service';
import { LNoticeboard } from '../l-noticeboard';

/** One folder of the noticeboard at a time; a manager who organises can move what is in it. */
@Component({
  selector: 'b-folders',
  imports: [BBreadcrumbs, BCheckbox, BTile, I18nPipe, LNoticeboard, UiEmpty],
  templateUrl: './b-folders.html',
  styleUrls: ['../../tiles.scss', './b-folders.scss'],
})
export class BFolders {
  private readonly _service = inject(NoticeboardService);
  /**
   * The arrow runs after a move, so it reloads the folder that is open by then; the model input
   * could not be read yet while fields are being set.
   */
  private readonly _pickFolder = folderPicker(() => this._load(this.currentFolder.id));

  readonly model = input.required<NoticeboardFolderListing>();

  protected readonly isManager = inject(PermissionService).hasCapability('noticeboard.manager');
  protected organise = false;

  protected get currentFolder() {
    return getCurrentFolder(this.model().location);
  }

  protected get isFolderLoading(): boolean {
    return this._service.listing.isRunning;
  }

  protected openFolder(id: Id): void {
    this._load(id).catch(reportFault);
  }

  protected switchOrganise(organise: boolean): void {
    // Set before the reload, because _load reads it to build the request.
    this.organise = organise;
    this.openFolder(this.currentFolder.id);
  }

  protected showMoveFolderModal(id: Id): void {
    this._pickFolder({
      title: 'FOLDER.MANAGE_FOLDERS',
      folder_id: ROOT_FOLDER,
      disabledFolderId: id,
      // The folder's own id is also the disabled one, so that it is not offered as its own parent.
      moveTo: (parent_folder_id) => this._service.updateFolder({ folder_id: id, parent_folder_id }),
    });
  }

  protected showMoveDocumentModal(document: NoticeboardDocument): void {
    this._pickFolder({
      title: 'DOCUMENT.MANAGE_DOCUMENTS',
      folder_id: ROOT_FOLDER,
      // No folder is disabled here, as a document can't contain its target.
      moveTo: (folderId) => this._service.moveDocument(document, folderId),
    });
  }

  private _load(folder_id: Id): Promise<unknown> {
    // Spreading false adds nothing, so folder 5 is asked for as { folder_id: 5 } normally and as {
    // folder_id: 5, manage: true } while organising.
    return this._service.getNoticeboardFolders({ folder_id, ...(this.organise && { manage: true }) });
  }
}
