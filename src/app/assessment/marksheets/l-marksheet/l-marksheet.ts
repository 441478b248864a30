import { SlicePipe } from '@angular/common';
import { ChangeDetectorRef, Component, ElementRef, OnDestroy, inject, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../core/session/permission-service';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { CommentPicker } from '../comment-banks/comment-picker';
import { AvailableGrades } from '../marks/available-grades';
import { fieldOf } from '../marks/mark-rules';
import { BY_NAME, SortedMarks } from '../marks/sort-marks';
import { Place, nextPlace, tabColumns } from '../marks/tab-walk';
import { MarksheetService } from '../marksheet-service';
import { FillRow } from './fill-row';
import { MarksheetGridRow, isLongText } from './marksheet-row';

/** Cells drawn at first, and in each step after that. */
const FIRST_CELLS = 360;
const STEP_CELLS = 60;
/** Milliseconds that the drawing rests after a key. */
const TYPING_PAUSE = 400;

/** All learners of the open marksheet by all its columns. The rows of a large one come a few at a time. */
@Component({
  selector: 'l-marksheet',
  imports: [BLoader, FillRow, I18nPipe, MarksheetGridRow, SlicePipe, UiSortButton, UiTable],
  templateUrl: './l-marksheet.html',
  styleUrl: './l-marksheet.scss',
  providers: [AvailableGrades, CommentPicker],
  host: {
    '(keydown)': 'onKey($event)',
    '(window:beforeprint)': 'drawForPaper()',
    '(window:afterprint)': 'isOnPaper = false',
  },
})
export class LMarksheet implements OnDestroy {
  private readonly _changeDetector = inject(ChangeDetectorRef);
  private readonly _body = viewChild.required<ElementRef<HTMLTableSectionElement>>('body');
  private readonly _end = viewChild.required<ElementRef<HTMLElement>>('end');
  private _timer?: ReturnType<typeof setTimeout>;
  /** The revision at which the typing under way began. */
  private _heldRevision: number | null = null;
  protected readonly marksheetService = inject(MarksheetService);

  protected readonly byName = BY_NAME;
  protected readonly hasBank = inject(PermissionService).hasCapability('marksheets.commentbank.enabled');
  protected readonly columns = this.marksheetService.marksheetData!.columns;
  protected readonly rows = new SortedMarks(this.marksheetService.learners.items, this.columns);
  protected readonly hasFillRow = this.columns.some(({ is_editable }) => is_editable);
  protected readonly tabOrder = tabColumns(this.columns);
  private readonly _openFields = this.columns.map((column) => fieldOf(column, 'grid'));
  private readonly _noFields = this.columns.map(() => null);
  private readonly _widths = this._widthsOf('var(--names)', '24rem', '8.75rem', '7.5rem');
  /** All columns side by side. */
  private readonly _paperWidths = this._widthsOf(...[2, 3, 1, 1.2].map((part) => `minmax(0, ${part}fr)`));
  /** Marks are words there: a field would cut them off. */
  protected isOnPaper = false;
  protected readonly firstRows = this._rowsFor(FIRST_CELLS);
  protected drawn = this.firstRows;

  constructor() {
    this._drawOn(TYPING_PAUSE);
  }

  ngOnDestroy(): void {
    clearTimeout(this._timer);
  }

  protected get widths(): string {
    return this.isOnPaper ? this._paperWidths : this._widths;
  }

  protected get fields() {
    return this.marksheetService.is_completed ? this._noFields : this._openFields;
  }

  /** The rows far below the fill row show a fill once the keys rest; their marks are recorded at once. */
  protected get restingRevision(): number {
    return this._heldRevision ?? this.marksheetService.revision;
  }

  protected drawForPaper(): void {
    this.isOnPaper = true;
    this.drawn = this.rows.items.length;
    // The browser does not wait for the next frame.
    this._changeDetector.detectChanges();
  }

  protected onKey(event: KeyboardEvent): void {
    const target = event.target as Element;
    const cell = target.closest<HTMLTableCellElement>('.learners td');
    this._heldRevision = cell ? null : this.restingRevision;
    this._drawOn(TYPING_PAUSE);
    // A number's text area shows one line: a break would push the mark out of sight, or replace the one Tab has selected.
    if (event.key === 'Enter' && target.matches(':not(.comment) > textarea')) event.preventDefault();
    if (event.key === 'Tab' && cell) this._walk(cell, event);
    if (event.key === 'Escape' && cell) this._leaveMarks(target);
    // On a comment this key opens its bank at once.
    if (event.key === 'ArrowDown' && event.altKey && !event.defaultPrevented) {
      cell?.parentElement!.querySelector('button')?.focus();
    }
  }

  /** Past the headings and the fill row, which are many stops for the keyboard. */
  protected enterMarks(): void {
    this._focusField({ row: 0, column: this.tabOrder[0] });
  }

  /** The save stands in another view of the form, and many stops further. */
  private _leaveMarks(field: Element): void {
    field.closest('form')!.querySelector<HTMLElement>('.action-bar ._main')!.focus({ preventScroll: true });
  }

  /** Tab walks down a column. */
  private _walk(cell: HTMLTableCellElement, event: KeyboardEvent): void {
    const from = { row: (cell.parentElement as HTMLTableRowElement).sectionRowIndex, column: cell.cellIndex - 1 };
    const to = nextPlace(from, event.shiftKey ? -1 : 1, this.rows.items.length, this.tabOrder);
    if (!to) {
      // The browser goes on from the grid's end.
      if (!event.shiftKey) this._end().nativeElement.focus({ preventScroll: true });
      return;
    }
    event.preventDefault();
    if (to.row >= this.drawn) {
      this.drawn = to.row + 1;
      this._changeDetector.detectChanges();
    }
    this._focusField(to);
  }

  private _focusField({ row, column }: Place): void {
    const cell = this._body().nativeElement.rows[row].cells[column + 1];
    const field = cell.querySelector<HTMLInputElement>('input, textarea')!;
    field.focus();
    // As with the browser's own Tab, the next key replaces a mark but adds to a comment.
    if (this.columns[column].type !== 'C') field.select();
  }

  private _drawOn(after: number): void {
    clearTimeout(this._timer);
    this._timer = setTimeout(() => {
      this._heldRevision = null;
      if (this.drawn >= this.rows.items.length) return;
      this.drawn += this._rowsFor(STEP_CELLS);
      this._drawOn(0);
    }, after);
  }

  private _rowsFor(cells: number): number {
    return Math.ceil(cells / (this.columns.length || 1));
  }

  private _widthsOf(...[names, text, field, value]: string[]): string {
    const widths = this.columns.map(({ type }, position) => {
      const isComment = type === 'C' && this._openFields[position];
      const isWide = isComment || this.rows.items.some((row) => isLongText(row.column_values[position].value));
      return isWide ? text : this._openFields[position] ? field : value;
    });
    return [names, ...widths].join(' ');
  }
}
