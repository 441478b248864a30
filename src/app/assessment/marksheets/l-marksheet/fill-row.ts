/*
 * Gives each column a cell of its own whose value is copied into the marksheet's empty cells.
 * Typed values and bank comments both end in fill, which keeps the value in that cell and passes
 * it to the service with the column's position. The set shown records which columns have been
 * toggled on.
 */
import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { CommentPicker } from '../comment-banks/comment-picker';
import { AvailableGrades } from '../marks/available-grades';
import { MarkField } from '../marks/mark-field';
import { FieldKind, boundsText, isColumnValueInvalid } from '../marks/mark-rules';
import { MarkValue, MarksheetCell } from '../marks/marksheet-records';
import { emptyCells } from '../marks/marksheet-rows';
import { MarksheetService } from '../marksheet-service';

/** The row whose fields put one value into all empty cells of a column. */
@Component({
  selector: 'tr[fillRow]',
  imports: [I18nPipe, MarkField, SvgUse],
  templateUrl: './fill-row.html',
  styleUrls: ['./grid-fields.scss', './fill-row.scss'],
})
export class FillRow {
  private readonly _commentPicker = inject(CommentPicker);
  private readonly _marksheetService = inject(MarksheetService);
  protected readonly availableGrades = inject(AvailableGrades);

  /** The field of each column, if it has one now. */
  readonly fillRow = input.required<(FieldKind | null)[]>();
  readonly bankLabel = input('');

  /**
   * Made once and kept: shown and indexOf compare these cells by identity, so fresh copies would
   * match neither.
   */
  protected readonly columns = emptyCells(this._marksheetService.marksheetData!);
  protected readonly boundsText = boundsText;
  protected readonly isColumnValueInvalid = isColumnValueInvalid;
  protected readonly shown = new Set<MarksheetCell>();

  protected get hasWrongGrade(): boolean {
    return this._marksheetService.learners.items.some((row) => row.column_values.some(isColumnValueInvalid));
  }

  protected toggle(column: MarksheetCell): void {
    // delete returns true only if the column was shown, so one call both hides it and tells which
    // way the toggle went.
    if (!this.shown.delete(column)) this.shown.add(column);
    // Out of sight, a wrong grade would hold up the save with nothing to correct.
    else if (isColumnValueInvalid(column)) this.fill(column, '');
  }

  protected fill(column: MarksheetCell, value: MarkValue): void {
    column.value = value;
    this._marksheetService.setValuesToInputs(this.columns.indexOf(column), value);
  }

  protected pickComments(column: MarksheetCell): void {
    // No learner is passed, since the text goes to many rows.
    this._commentPicker.open(column, undefined, (text) => this.fill(column, text));
  }
}
