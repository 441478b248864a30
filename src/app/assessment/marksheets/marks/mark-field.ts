import { Directive, DoCheck, ElementRef, OnInit, inject, input, output } from '@angular/core';
import { AvailableGrades } from './available-grades';
import { boundsOf, fieldOf, isNoNumber, isWrong, readTyped } from './mark-rules';
import { MarkValue, MarksView, MarksheetCell } from './marksheet-records';

/** Stands for "1e" or "-" in a number field, which the browser keeps to itself and reports as empty. */
const UNREADABLE = '?';

/** The input or text area of a cell. It shows the cell's value, but never rewrites what is being typed as "1." or "07". */
@Directive({
  selector: 'input[markField], textarea[markField]',
  host: {
    autocomplete: 'off',
    dir: 'auto',
    '(input)': 'read()',
    '(blur)': 'leave()',
  },
})
export class MarkField implements OnInit, DoCheck {
  private readonly _field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  private readonly _availableGrades = inject(AvailableGrades);
  /** The value for which the field's text stands, and the one last checked. */
  private _shown: MarkValue = null;
  private _checked: MarkValue | undefined;

  readonly markField = input.required<MarksheetCell>();
  readonly view = input<MarksView>('grid');
  readonly entered = output<MarkValue>();

  ngOnInit(): void {
    const cell = this.markField();
    if (cell.type !== 'C') {
      this._field.spellcheck = false;
      // A phone would make words of grades such as "Wts".
      this._field.setAttribute('autocorrect', 'off');
    }
    // A number field could not show an "Abs".
    if (fieldOf(cell, this.view()) !== 'number' || isNoNumber(cell.value)) return;
    const { min = '', max = '' } = boundsOf(cell);
    Object.assign(this._field, { type: 'number', step: 'any', min, max });
  }

  ngDoCheck(): void {
    const cell = this.markField();
    const { value } = cell;
    if (value === this._checked) return;
    this._checked = value;
    this._field.ariaInvalid = isWrong(cell, this.view()) ? 'true' : null;
    if (value === this._shown) return;
    this._shown = value;
    this._field.value = this._field.type === 'number' && isNoNumber(value) ? '' : `${value ?? ''}`;
  }

  protected read(): void {
    const { value: text, validity } = this._field;
    const value = validity.badInput ? UNREADABLE : readTyped(text, this.markField(), this.view());
    const { type } = this.markField();
    const isRespelled = type === 'G' && value !== text.trim();
    // A number pasted from a spreadsheet brings a line break, which would push it out of sight.
    const hasBreak = type !== 'C' && text.includes('\n');
    if (isRespelled || hasBreak) this._field.value = `${value}`;
    this._shown = value;
    this._checked = undefined;
    this.entered.emit(value);
  }

  protected leave(): void {
    const cell = this.markField();
    // What the school itself has there needs no correction.
    if (cell.gradeset && isWrong(cell, this.view())) this._availableGrades.showGradeSet(cell);
  }
}
