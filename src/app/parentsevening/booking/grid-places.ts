import { BookingRow } from '../services/booking-grid';

/** A line of the wide grid: a time, or without a row the title of a day. */
export interface GridLine {
  day: string;
  row?: BookingRow;
}

export interface Place {
  line: number;
  column: number;
}

export function opensAt(lines: GridLine[], { line, column }: Place): boolean {
  return !!lines[line]?.row?.cells[column]?.available;
}

/** Of all columns, or of those from one on. */
export function firstOpenPlace(lines: GridLine[], from = 0): Place | null {
  const openColumn = ({ row }: GridLine) => row?.cells.findIndex((cell, at) => at >= from && cell.available) ?? -1;
  const line = lines.findIndex((one) => openColumn(one) >= 0);
  return line < 0 ? null : { line, column: openColumn(lines[line]) };
}

/**
 * Where an arrow leads: down or up to the column's next cell that opens, sideways to the next column that has any, as
 * near to the same time as may be. So every cell that opens can be reached, however few there are.
 */
export function nextOpenPlace(lines: GridLine[], from: Place, [down, across]: [number, number]): Place | null {
  const openLines = (column: number) => [...lines.keys()].filter((line) => opensAt(lines, { line, column }));
  const nearest = (among: number[]) => among.sort((a, b) => Math.abs(a - from.line) - Math.abs(b - from.line)).at(0);
  if (down) {
    const line = nearest(openLines(from.column).filter((other) => (other - from.line) * down > 0));
    return line === undefined ? null : { line, column: from.column };
  }
  for (let column = from.column + across; lines[from.line].row!.cells[column]; column += across) {
    const line = nearest(openLines(column));
    if (line !== undefined) return { line, column };
  }
  return null;
}
