import { Injectable, inject } from '@angular/core';
import { OverviewReply, OverviewService } from '../../../assessment/shared/overview/overview-service';
import { AnalyticsQueryParams } from '../../../assessment/shared/overview/query-params';
import { RequestService } from '../../../core/request/request-service';
import type { StatutoryAttendanceRow } from './b-analytics-table';

interface StatutoryReply extends OverviewReply {
  grouped?: StatutoryAttendanceRow[] | null;
}

/** The morning and afternoon marks of many learners, added up by groups. */
@Injectable({ providedIn: 'root' })
export class AttendanceStatutoryOverviewService extends OverviewService<StatutoryReply, StatutoryAttendanceRow[]> {
  private readonly _requestService = inject(RequestService);

  protected _request(params: AnalyticsQueryParams): Promise<StatutoryReply> {
    return this._requestService.getData('attendance', 'attendance_statutory_overview', { ...params });
  }

  protected _resultOf({ grouped }: StatutoryReply) {
    return grouped;
  }
}
