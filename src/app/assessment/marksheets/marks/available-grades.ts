import { Injectable, inject } from '@angular/core';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { MarksheetCell } from './marksheet-records';

/** Lists the grades that a column takes. */
@Injectable({ providedIn: 'root' })
export class AvailableGrades {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private _list?: ModalHandle;

  /** Never twice, and not over a dialog that has just taken the focus from the field. */
  showGradeSet({ gradeset = [] }: MarksheetCell): void {
    if (this._modalDefaultService.length || this._list?.isClosed === false) return;
    this._list = this._modalDefaultService.showModalWithTemplates(
      'modal-available-grades',
      { grades: gradeset },
      { title: 'MARKSHEET.AVAILABLE_GRADES' },
    );
  }
}
