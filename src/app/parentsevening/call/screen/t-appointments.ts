/*
 * Turns each appointment into a row of cells, and each cell into a list of lines, so that the
 * template can draw all columns with the same loops. Headings and cells belong together by
 * position alone.
 */
import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { VideoAppointment } from '../../services/evening-records';
import { parseServerUtcDateTime, timeOf } from '../../services/server-times';
import { lengthText } from './time-texts';

/**
 * The order has to match the cells in _cellsOf: the template also looks up each cell's data-title
 * here by its index.
 */
const HEADS = [
  'DATE_TIMING.TIME',
  'ROLE.TEACHER',
  'ROLE.PARENT',
  'TIMETABLE.SUBJECT',
  'ROLE.LEARNER',
  'PARENTS_EVENING.DURATION',
];

/** The appointments that are still to come. */
@Component({
  selector: 't-appointments',
  imports: [I18nPipe, UiTable],
  template: `
    <ui-table transformToCards>
      <table>
        <thead>
          <tr>
            @for (head of heads; track head) {
              <th>{{ head | i18n }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (cells of rows(); track $index) {
            <tr>
              @for (lines of cells; track $index) {
                <td [attr.data-title]="heads[$index] | i18n">
                  <div>
                    @for (line of lines; track $index) {
                      <div><bdi>{{ line }}</bdi></div>
                    }
                  </div>
                </td>
              }
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styles: `
    // Long names must not squeeze a time or a subject into pieces.
    th {
      min-inline-size: 7rem;
    }

    th:first-child {
      min-inline-size: 5.5rem;
    }
  `,
})
export class TAppointments {
  protected readonly heads = HEADS;

  readonly appointments = input.required<VideoAppointment[]>();

  protected readonly rows = computed(() => this.appointments().map((appointment) => this._cellsOf(appointment)));

  /** The lines of each cell: guests stand under the parent who booked. */
  private _cellsOf({ start_time, end_time, employee, parent, follow, subjects, learner }: VideoAppointment) {
    // The plus signs turn both moments into milliseconds. From 17:00:00 to 17:05:00 is 300_000,
    // which becomes "5 minutes".
    const length = +parseServerUtcDateTime(end_time) - +parseServerUtcDateTime(start_time);
    // An appointment without links shows just its parent. With two links the cell has three lines:
    // the user whom the first link follows, then the follower of each link.
    const family = follow?.length
      ? [follow[0].following?.user, ...follow.map((link) => link.follower?.user)]
      : [parent];
    // A missing person or name leaves an undefined entry rather than fewer cells, so later columns
    // do not shift under the wrong heading.
    return [
      [timeOf(start_time)],
      [employee?.name],
      family.map((person) => person?.name),
      [subjects],
      [learner?.name],
      [lengthText(length)],
    ];
  }
}
