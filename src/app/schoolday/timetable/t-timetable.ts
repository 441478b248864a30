import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { TimetableRow, isUnderWay } from './timetable-rules';
import { TimetableService } from './timetable-service';

/** A day's periods, each with a line for every timetable. */
@Component({
  selector: 't-timetable',
  imports: [I18nPipe, UiTable],
  templateUrl: './t-timetable.html',
  styleUrls: ['../parts/tables.scss', './t-timetable.scss'],
})
export class TTimetable {
  protected readonly service = inject(TimetableService);

  protected isCurrentLesson(row: TimetableRow): boolean {
    return !!this.service.currentDay?.is_current && isUnderWay(row, new Date());
  }

  protected getColor(place: number): string | undefined {
    return this.service.timetables[place].teacher?.color;
  }
}
