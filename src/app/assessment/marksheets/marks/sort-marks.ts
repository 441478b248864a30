import { compareDatesIn } from '../../../ui/tables/comparators';
import { SortDirection, SortStep, sortRows } from '../../../ui/tables/sort-rows';
import { SortState, SortableItems } from '../../../ui/tables/use-sortable-items';
import { holdsDates, holdsNumbers, isBlank, isNoNumber } from './mark-rules';
import { MarksheetColumn, MarksheetRow } from './marksheet-records';

export const BY_NAME = 'name';

/**
 * The grid's order; a column's key is its position. It is worked out at a press on a heading only, and always from the
 * marksheet's own order, so no row jumps while its mark is typed.
 */
export class SortedMarks implements SortableItems<MarksheetRow> {
  readonly state: SortState = { reverse: {} };
  items: MarksheetRow[];

  constructor(
    private readonly _rows: MarksheetRow[],
    private readonly _columns: MarksheetColumn[],
  ) {
    this.items = _rows;
  }

  requestSort(key: string): void {
    const last = this.getDirection(key);
    // After any other order, the names start from the end.
    const isDownwards = key === BY_NAME ? this.state.key && last !== 'desc' : last === 'asc';
    const direction = isDownwards ? 'desc' : 'asc';
    Object.assign(this.state, { key, direction });
    this.items = sortRows(this._rows, this._stepsOf(key), direction);
  }

  getDirection(key: string): SortDirection | undefined {
    return this.state.key === key ? this.state.direction : undefined;
  }

  private _stepsOf(key: string): SortStep<MarksheetRow>[] {
    if (key === BY_NAME) return [{ value: (row) => row.surname }, { value: (row) => row.forename }];
    const column = this._columns[+key];
    const value = (row: MarksheetRow) => {
      const mark = row.column_values[+key].value;
      // A text area holds its number as text.
      return holdsNumbers(column) && !isBlank(mark) && !isNoNumber(mark) ? Number(mark) : mark;
    };
    return [{ value, compare: holdsDates(column) ? compareDatesIn('DD/MM/YYYY') : undefined }];
  }
}
