import { sameId } from '../../core/utilities/same-id';
import { BookingCell, BookingColumn, BookingDay, BookingGrid, groupByLearner } from '../services/booking-grid';

/** One column on one day. */
export interface NarrowLine {
  column: BookingColumn;
  /** Its own cells, never none. */
  cells: BookingCell[];
  booked: BookingCell[];
  isFull: boolean;
  /** What its form offers: the cells of the teacher's first column. */
  teacherSlots: BookingCell[];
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

function lineOf(column: BookingColumn, header: BookingColumn[], { rows }: BookingDay): NarrowLine {
  const cellsAt = (place: number) => rows.map((row) => row.cells[place]);
  const cells = cellsAt(header.indexOf(column));
  return {
    column,
    cells,
    booked: cells.filter((cell) => cell.booked),
    isFull: !cells.some((cell) => cell.available),
    teacherSlots: cellsAt(header.findIndex(({ teacher_id }) => sameId(teacher_id, column.teacher_id))),
  };
}

function byBooking({ start_time: one }: BookingColumn, { start_time: other }: BookingColumn): number {
  return one && other ? one.localeCompare(other) : Number(!one) - Number(!other);
}
