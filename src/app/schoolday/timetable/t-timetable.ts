import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { StatusService } from '../../core/session/status-service';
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
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _statusService = inject(StatusService);
  protected readonly service = inject(TimetableService);

  protected isCurrentLesson(row: TimetableRow): boolean {
    if (!this.service.currentDay?.is_current) return false;
    // The demo's day stands still at the lesson that its footer names.
    return this._demoModeService.isDemoMode
      ? row.start_time === this._statusService.status?.lessons?.current?.start_time
      : isUnderWay(row, new Date());
  }

  protected getColor(place: number): string | undefined {
    return this.service.timetables[place].teacher?.color;
  }
}
