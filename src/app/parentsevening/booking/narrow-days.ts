import { byAlphabet } from '../../core/i18n/alphabet';
import { sameId } from '../../core/utilities/same-id';
import { BookingCell, BookingColumn, BookingDay, BookingGrid, groupByLearner } from '../services/booking-grid';

/** One column on one day. */
export interface NarrowLine {
  column: BookingColumn;
  /** Its own cells, never none. */
  cells: BookingCell[];
  booked: BookingCell[];
  isFull: boolean;
}

/** The grid as a phone lists it: by day and learner, the booked teachers first and by their time. */
export function narrowDays({ header, body }: BookingGrid) {
  const groups = groupByLearner(header);
  return body.map((day) => ({
    date: day.date,
    learners: groups.map(({ learnerName, columnsData }) => ({
      learnerName,
      lines: [...columnsData].sort(byBooking).map((column) => lineOf(column, header, day)),
    })),
  }));
}

/** What can still be booked of a line; others book meanwhile. */
export function freeCells({ cells: [{ start_time }], column }: NarrowLine, grid: BookingGrid): BookingCell[] {
  const isSame = (cell: BookingCell) =>
    cell.start_time.slice(0, 10) === start_time.slice(0, 10) &&
    sameId(cell.teacher_id, column.teacher_id) &&
    sameId(cell.learner_id, column.learner_id) &&
    cell.subject === column.subject;
  const cells = grid.body.flatMap(({ rows }) => rows.flatMap((row) => row.cells));
  return cells.filter((cell) => cell.available && isSame(cell));
}

function lineOf(column: BookingColumn, header: BookingColumn[], { rows }: BookingDay): NarrowLine {
  const place = header.indexOf(column);
  const cells = rows.map((row) => row.cells[place]);
  return {
    column,
    cells,
    booked: cells.filter((cell) => cell.booked),
    isFull: !cells.some((cell) => cell.available),
  };
}

function byBooking({ start_time: one }: BookingColumn, { start_time: other }: BookingColumn): number {
  return one && other ? byAlphabet(one, other) : Number(!one) - Number(!other);
}
