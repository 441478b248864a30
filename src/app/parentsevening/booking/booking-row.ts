import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { BookingRow } from '../services/booking-grid';

/** One time of the wide grid. There are thousands of cells, so the table listens for all of them, and styles them. */
@Component({
  selector: 'tr[bookingRow]',
  template: `
    <th scope="row">{{ bookingRow().time }}</th>
    @for (cell of bookingRow().cells.slice(0, columnCount()); track $index) {
      <td [class]="cell.booked ? '_booked' : cell.available ? '' : '_closed'">
        @if (cell.available) {
          <button
            type="button"
            [tabIndex]="$index === tabStop() ? 0 : -1"
            [attr.aria-label]="
              (cell.booked ? bookedText() : freeText()) + ' ' + cell.time + ', ' + names()[$index] + ', ' + day()
            "
            [textContent]="cell.booked ? bookedText() : ''"
          ></button>
        } @else if (cell.booked) {
          {{ bookedText() }}
        }
      </td>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingRowView {
  readonly bookingRow = input.required<BookingRow>();
  /** How many of its cells are drawn so far. */
  readonly columnCount = input.required<number>();
  readonly day = input.required<string>();
  /** Subject, teacher and learner of each column. */
  readonly names = input.required<string[]>();
  readonly bookedText = input.required<string>();
  /** Only spoken. */
  readonly freeText = input.required<string>();
  /** The column of the grid's one cell that Tab reaches, if that lies in this row. */
  readonly tabStop = input.required<number | null>();
}
