/*
 * Shows a manager all documents and starts the changes to them: adding, editing, moving to a
 * folder and deleting. The rows live in the service's ManagedList, and managedTable begins to load
 * them while the fields are being set. Editing and moving go through table.change, which reads the
 * item again before a dialog opens, while adding has nothing to read and opens at once.
 */
import { SlicePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../../core/session/permission-service';
import { formats } from '../../../../ui/dates/date-formats';
import { formatDate } from '../../../../ui/dates/dates';
import { Busy } from '../../../../ui/forms/busy';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { ChangeLimitOnScroll } from '../../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { ownDialogs } from '../../../../ui/modals/own-dialogs';
import { RowAction } from '../../../../ui/tables/row-action';
import { UiSortButton } from '../../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../../ui/tables/ui-table/ui-table';
import { RecipientNames } from '../../../shared/recipient-names';
import { folderPicker } from '../../folders/folder-picker';
import { NoticeboardDocument, getCurrentFolder } from '../../noticeboard-records';
import { NoticeboardService } from '../../noticeboard-service';
import { managedTable } from '../managed-table';

/** All documents, shown now or not, each with its folder. */
@Component({
  selector: 't-manage-documents',
  imports: [
    BLoader,
    Busy,
    ChangeLimitOnScroll,
    I18nPipe,
    RecipientNames,
    RowAction,
    SlicePipe,
    UiEmpty,
    UiSortButton,
    UiTable,
  ],
  templateUrl: './t-manage-documents.html',
  styleUrl: '../managed-table.scss',
})
export class TManageDocuments {
  private readonly _modals = inject(ModalDefaultService);
  private readonly _service = inject(NoticeboardService);
  private readonly _own = ownDialogs();
  /**
   * Looks the list up when called, so it reloads whichever ManagedList the service holds by then;
   * initValues makes new ones.
   */
  private readonly _pickFolder = folderPicker(() => this._service.allDocuments.load());

  protected readonly hasFolders = inject(PermissionService).hasCapability('noticeboard.folders');
  /**
   * Must stay below _service, which it reads, and in a field, because managedTable calls inject.
   * It keeps the ManagedList that the service holds at this moment.
   */
  protected readonly table = managedTable(
    this._service.allDocuments,
    {
      method: 'noticeboard_document_delete',
      title: 'DOCUMENT.DOCUMENT_DELETION',
      message: 'DOCUMENT.CONFIRM_DELETION',
      // An empty or missing name is shown as '-' in the question.
      nameOf: ({ name }) => name,
    },
    { 'location.text': { value: ({ location }) => location?.text } },
  );
  /**
   * The key 'location.text' also names the reader given to managedTable above, which copes with a
   * document without a location; change both together.
   */
  protected readonly columns = [
    { key: 'name', title: 'DOCUMENT.NAME' },
    { key: 'uploaded', title: 'DOCUMENT.CONTENT' },
    { key: 'available_from', title: 'DOCUMENT.VISIBLE_FROM' },
    { key: 'available_until', title: 'DOCUMENT.VISIBLE_UNTIL' },
    { key: 'for_employee', title: 'DOCUMENT.VISIBLE_FOR' },
    { key: 'location.text', title: 'FOLDER.FOLDER' },
  ];

  /** What is no date is shown as it came. */
  protected shown(date: string | null | undefined): string {
    // With || an empty string from formatDate also falls back to the raw value, which ?? would not
    // do; null and undefined end as ''.
    return formatDate(date, formats.defaultDateTime) || (date ?? '');
  }

  protected add(): void {
    this._own(this._modals.showModalWithTemplates('modal-new-document', null, { title: 'DOCUMENT.NEW_DOCUMENT' }));
  }

  /**
   * The form gets the item just read and not the clicked row, so it does not start from old
   * values. Nothing opens if the item has gone or another dialog stands open by then.
   */
  protected edit(listed: NoticeboardDocument): void {
    const title = 'DOCUMENT.EDIT_DOCUMENT';
    this.table.change(listed, (document) =>
      this._own(this._modals.showModalWithTemplates('modal-edit-document', { document }, { title })),
    );
  }

  /**
   * The picker starts at the last folder of the path: for folders 0, 4, 9 that is 9, and without a
   * path it is ROOT_FOLDER, 0.
   */
  protected showManageFoldersModal(listed: NoticeboardDocument): void {
    this.table.change(listed, (document) =>
      this._pickFolder({
        title: 'FOLDER.MANAGE_FOLDERS',
        folder_id: getCurrentFolder(document.location).id,
        // Time passes while a folder is being picked, so moveDocument reads the document once more
        // before it sends.
        moveTo: (folderId) => this._service.moveDocument(document, folderId),
      }),
    );
  }
}
