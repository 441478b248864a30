import { Injectable, inject } from '@angular/core';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { MarksheetService } from '../marksheet-service';
import { MarksheetCell } from './marksheet-records';

/** Lists the grades that a column takes. The views of marks provide it, and the list closes with them. */
@Injectable()
export class AvailableGrades {
  private readonly _marksheetService = inject(MarksheetService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  private _list?: ModalHandle;

  /** Never twice, and not over a dialog that has just taken the focus from the field. */
  showGradeSet(cell: MarksheetCell): void {
    if (this._modalDefaultService.length || this._list?.isClosed === false) return;
    const learner = this._marksheetService.learners.items.find((row) => row.column_values.includes(cell));
    this._list = this._modalDefaultService.showModalWithTemplates(
      'modal-available-grades',
      { grades: cell.gradeset ?? [] },
      { title: 'MARKSHEET.AVAILABLE_GRADES', about: [learner?.fullName, cell.heading].filter(Boolean).join(', ') },
    );
    this._own(this._list);
  }
}
