/*
 * Opens the comment bank in a dialog for one cell and hands the resulting text back through take.
 * It remembers its dialog, so a further call does nothing while that one is open.
 */
import { Injectable, inject } from '@angular/core';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { Id, MarksheetCell } from '../marks/marksheet-records';
import { MarksheetService } from '../marksheet-service';

/** Opens the bank's comments for a cell, or without a learner for a column's fill. The grid provides it. */
@Injectable()
export class CommentPicker {
  private readonly _marksheetService = inject(MarksheetService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  private _dialog?: ModalHandle;

  open(cell: MarksheetCell, learnerId: Id | undefined, take: (text: string) => void): void {
    // Compared with false, as the value is undefined before the first dialog, which must be let
    // through.
    if (this._dialog?.isClosed === false) return;
    // The data of the opening is kept for setComment: if the service holds another object by then,
    // the text belongs to a sheet that has been replaced and is dropped.
    const { learners, marksheetData } = this._marksheetService;
    // An empty cell becomes '', so an empty text coming back counts as unchanged.
    const comment = `${cell.value ?? ''}`;
    const setComment = (text: string) => {
      if (text !== comment && marksheetData === this._marksheetService.marksheetData) take(text);
    };
    this._dialog = this._modalDefaultService.showModalWithTemplates(
      'modal-comment-banks',
      { learnerId, comment, setComment },
      {
        title: 'COMMENT_BANK.COMMENT_BANK_CAPITALISE',
        about: learners.items.find(({ id }) => id === learnerId)?.fullName,
      },
    );
    this._own(this._dialog);
  }
}
