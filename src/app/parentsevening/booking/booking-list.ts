/*
 * Lists by day and learner the teachers who can be booked, from the same grid model that is given
 * as input. For each teacher the booked times come first; only a line without one shows either the
 * tag for fully booked or the button to book. So a teacher who is full still shows the time that
 * this learner has. Nothing is booked here: each press goes out through open, and the parent acts
 * on it.
 */
import { Component, computed, input, output } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { BookingCell, BookingGrid } from '../services/booking-grid';
import { UtcPipe } from '../services/server-times';
import { NarrowLine, narrowDays } from './narrow-days';

/** What can be booked, for a narrow window: a line for each teacher, with the time that is booked or the way to one. */
@Component({
  selector: 'booking-list',
  imports: [I18nPipe, SvgUse, UtcPipe],
  template: `
    @for (day of days(); track $index) {
      <h3>{{ day.date | utc: 'day' }}</h3>
      @for (learner of day.learners; track $index) {
        <h4><bdi>{{ learner.learnerName }}</bdi></h4>
        <ul>
          @for (line of learner.lines; track keyOf(line)) {
            @let name = line.column.teacherName + ' - ' + line.column.subject;
            <li>
              <p>
                <b><bdi>{{ name }}</bdi></b>
                @if (line.column.teacher_location) {
                  <small><bdi>({{ line.column.teacher_location }})</bdi></small>
                }
              </p>
              @for (cell of line.booked; track $index) {
                <button
                  type="button"
                  class="button booked"
                  [attr.aria-label]="('PARENTS_EVENING.BOOKED' | i18n) + ' ' + cell.time + ': ' + name"
                  (click)="open.emit({ line, booked: cell })"
                >
                  <svg-use name="tick" class="_small" />
                  {{ cell.time }}
                </button>
              } @empty {
                @if (line.isFull) {
                  <span class="tag">{{ 'PARENTS_EVENING.FULLY_BOOKED' | i18n }}</span>
                } @else {
                  <button
                    type="button"
                    class="button"
                    [attr.aria-label]="('PARENTS_EVENING.TAP_TO_BOOK' | i18n) + ': ' + name"
                    (click)="open.emit({ line })"
                  >
                    {{ 'PARENTS_EVENING.TAP_TO_BOOK' | i18n }}
                  </button>
                }
              }
            </li>
          }
        </ul>
      }
    }
  `,
  styleUrl: './booking-list.scss',
})
export class BookingList {
  readonly model = input.required<BookingGrid>();
  /**
   * A press on a booked time sends that cell along, while the button to book sends the line alone,
   * so the presence of booked tells the two apart. A line with two booked times has two buttons,
   * each sending its own cell.
   */
  readonly open = output<{ line: NarrowLine; booked?: BookingCell }>();

  /**
   * Worked out again when the model is replaced. A change made inside the same grid object would
   * not be noticed, as the signal compares by identity.
   */
  protected readonly days = computed(() => narrowDays(this.model()));

  /**
   * One teacher may take a learner for two subjects, so the id alone would not be unique: '12
   * Maths' and '12 Physics' are two lines. A steady key lets Angular keep a line's elements when a
   * new grid arrives.
   */
  protected keyOf({ column }: NarrowLine): string {
    return `${column.teacher_id} ${column.subject}`;
  }
}
