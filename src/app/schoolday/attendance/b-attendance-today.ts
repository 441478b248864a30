/*
 * Takes the day's attendance as an input and leaves the layout to its template; the class itself
 * loads nothing and only turns a span of times into text.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { formatDate } from '../../ui/dates/dates';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { YesNo } from '../parts/yes-no';
import { AttendanceToday } from './attendance-summary';

/** Today's sessions, lessons and clubs with their marks. */
@Component({
  selector: 'b-attendance-today',
  imports: [I18nPipe, NgTemplateOutlet, UiEmpty, UiTable, YesNo],
  templateUrl: './b-attendance-today.html',
  styleUrl: '../parts/tables.scss',
  styles: `
    h2 {
      margin-block-end: var(--s2);
      font-size: var(--t-lead);
    }

    ui-table + h2 {
      margin-block-start: var(--s5);
    }
  `,
})
export class BAttendanceToday {
  readonly today = input<AttendanceToday | null>();

  /**
   * Each end is formatted by itself and an empty result is dropped before joining, so a span with
   * only a start reads "9:00" with no dash left hanging. A null span ends as an empty string.
   */
  protected timesOf(span?: { start_time?: string; end_time?: string } | null): string {
    return [span?.start_time, span?.end_time]
      .map((time) => formatDate(time, 'H:mm'))
      .filter(Boolean)
      .join(' - ');
  }
}
