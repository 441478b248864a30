/*
 * Shows a manager all notices and starts the changes to them: adding, editing and deleting. The
 * rows live in the service's ManagedList, which managedTable loads as the fields are set and from
 * which it removes what was deleted. An edit first reads the notice again through table.change; a
 * new notice needs no such read.
 */
import { SlicePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { DateFilter } from '../../../../ui/dates/date-filter';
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
import { NoticeboardSnippet } from '../../noticeboard-records';
import { NoticeboardService } from '../../noticeboard-service';
import { managedTable } from '../managed-table';

/** All notices, shown now or not. */
@Component({
  selector: 't-manage-snippets',
  imports: [
    BLoader,
    Busy,
    ChangeLimitOnScroll,
    DateFilter,
    I18nPipe,
    RecipientNames,
    RowAction,
    SlicePipe,
    UiEmpty,
    UiSortButton,
    UiTable,
  ],
  templateUrl: './t-manage-snippets.html',
  styleUrl: '../managed-table.scss',
})
export class TManageSnippets {
  private readonly _modals = inject(ModalDefaultService);
  private readonly _own = ownDialogs();

  /**
   * Needs a field initializer, since both inject here and those inside managedTable work only in
   * an injection context. The table stays with the ManagedList that it is given here.
   */
  protected readonly table = managedTable(inject(NoticeboardService).allSnippets, {
    method: 'noticeboard_snippet_delete',
    title: 'SNIPPET.SNIPPET_DELETION',
    message: 'SNIPPET.CONFIRM_DELETION',
    // A notice is named by its title in the question, and by '-' if that is empty.
    nameOf: ({ title }) => title,
  });
  protected readonly columns = [
    { key: 'title', title: 'SNIPPET.TITLE' },
    { key: 'content', title: 'SNIPPET.CONTENT' },
    { key: 'available_from', title: 'SNIPPET.VISIBLE_FROM' },
    { key: 'available_until', title: 'SNIPPET.VISIBLE_UNTIL' },
    { key: 'for_employee', title: 'SNIPPET.VISIBLE_FOR' },
  ];

  /**
   * The scope is null because the dialog for a new notice binds nothing.
   */
  protected add(): void {
    this._own(this._modals.showModalWithTemplates('modal-new-snippet', null, { title: 'SNIPPET.NEW_SNIPPET' }));
  }

  /**
   * The listed row serves to find the notice by id; the form is given the copy that comes back, so
   * saving does not start from what the list held earlier.
   */
  protected edit(listed: NoticeboardSnippet): void {
    const title = 'SNIPPET.EDIT_SNIPPET';
    this.table.change(listed, (snippet) =>
      this._own(this._modals.showModalWithTemplates('modal-edit-snippet', { snippet }, { title })),
    );
  }
}
