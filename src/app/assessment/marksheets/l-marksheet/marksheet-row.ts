import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { CommentPicker } from '../comment-banks/comment-picker';
import { MarkField } from '../marks/mark-field';
import { FieldKind, isBlank, isWrong, mistakeOf } from '../marks/mark-rules';
import { MarkValue, MarksheetCell, MarksheetRow } from '../marks/marksheet-records';
import { MarksheetService } from '../marksheet-service';

const LONG_TEXT = 150;

export const isLongText = (value: MarkValue) => typeof value === 'string' && value.length > LONG_TEXT;

/** A learner's row of the grid. Of thousands of cells, a key looks at those of its own row only. */
@Component({
  selector: 'tr[marksheetRow]',
  imports: [I18nPipe, MarkField, SvgUse],
  templateUrl: './marksheet-row.html',
  styleUrl: './grid-fields.scss',
  styles: `
    .value {
      display: block;
      white-space: pre-line;
      print-color-adjust: exact;
    }
    @media print {
      input,
      td > div {
        display: none;
      }
    }
    small {
      display: block;
      color: var(--red);
      font-weight: 700;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MarksheetGridRow {
  private readonly _commentPicker = inject(CommentPicker);
  protected readonly marksheetService = inject(MarksheetService);
  protected readonly isBlank = isBlank;
  protected readonly isLongText = isLongText;
  protected readonly isWrong = isWrong;
  protected readonly mistakeOf = mistakeOf;

  readonly marksheetRow = input.required<MarksheetRow>();
  /** The field of each column, if it has one now. */
  readonly fields = input.required<(FieldKind | null)[]>();
  /** Words stand there in place of fields. */
  readonly isOnPaper = input(false);
  /** The column at which Tab enters the grid, if it does so in this row. */
  readonly tabStop = input<number>();
  /** The name of the comment bank's button; none for whoever may not use it. */
  readonly bankLabel = input('');
  /** Changes when the cells were changed from outside. */
  readonly revision = input(0);

  protected pickComments(cell: MarksheetCell, event: Event): void {
    event.preventDefault();
    const learner = this.marksheetRow();
    this._commentPicker.open(cell, learner.id, (text) => {
      this.marksheetService.inputChanges(learner, cell, text);
      this.marksheetService.revision++;
    });
  }
}
