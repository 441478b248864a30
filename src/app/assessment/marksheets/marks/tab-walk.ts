import { fieldOf } from './mark-rules';
import { MarksheetColumn } from './marksheet-records';

/** A cell by the positions of its row and its column. */
export interface Place {
  row: number;
  column: number;
}

/** The positions of the columns that have fields, in the order in which Tab takes them: that of their ids. */
export function tabColumns(columns: MarksheetColumn[]): number[] {
  return [...columns.keys()]
    .filter((position) => fieldOf(columns[position], 'grid'))
    .sort((a, b) => Number(columns[a].id) - Number(columns[b].id) || a - b);
}

/** Down a column, then on at the top of the next; null beyond either end of the grid. */
export function nextPlace({ row, column }: Place, step: 1 | -1, rowCount: number, order: number[]): Place | null {
  const count = order.indexOf(column) * rowCount + row + step;
  const next = order[Math.floor(count / rowCount)];
  return next === undefined ? null : { row: count % rowCount, column: next };
}
