import { Injectable, inject } from '@angular/core';
import dayjs from 'dayjs';
import { reportFault } from '../../../core/faults/faults';
import { Latest } from '../../../core/flow/latest';
import { LanguageService } from '../../../core/i18n/language-service';
import { RequestService } from '../../../core/request/request-service';
import { DemoModeService } from '../../../core/session/demo-mode-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { joinName } from '../../../core/utilities/join-name';
import { StudentsService } from '../../../people/services/students-service';
import { FromToDates } from '../../../ui/dates/b-from-to-dates/b-from-to-dates';
import { formats } from '../../../ui/dates/date-formats';
import { DownloadableDocument } from '../../../ui/files/downloadable-document';
import { AttendedClub, ClubAttendanceAnalytics, ClubAttendanceRow } from './attendance-rows';

const FIRST_DAYS = 30;

interface ReportReply {
  clubs?: AttendedClub[] | null;
  learners?: ClubAttendanceRow[] | null;
}

/** How often the picked learners came to each club. */
@Injectable({ providedIn: 'root' })
export class ClubAttendanceOverviewService implements Resettable {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);
  private readonly _studentsService = inject(StudentsService);

  readonly loading = new Latest();
  fromDate: string | null = null;
  toDate: string | null = null;
  analytics: ClubAttendanceAnalytics | null = null;

  constructor() {
    inject(RestoreService).register('clubAttendanceOverviewService', this);
  }

  get hasLearners(): boolean {
    return this._studentsService.selectedStudents.length > 0;
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this.loading.drop();
    this.fromDate = this.toDate = this.analytics = null;
  }

  initDates(): void {
    this.toDate = dayjs().format(formats.apiDate);
    this.fromDate = dayjs().subtract(FIRST_DAYS, 'day').format(formats.apiDate);
  }

  changeDates({ fromDate, untilDate }: FromToDates): void {
    this.fromDate = fromDate ?? null;
    this.toDate = untilDate ?? null;
    if (this.hasLearners) this.updateReport();
  }

  /** A report that fails is an empty one. */
  updateReport(): void {
    this.loading
      .run(
        () => this._ask<ReportReply>('json'),
        ({ clubs, learners }) => (this.analytics = { clubs: clubs ?? [], learners: this._named(learners ?? []) }),
      )
      .catch((failure) => {
        reportFault(failure);
        this.analytics = { clubs: [], learners: [] };
      });
  }

  exportAttendanceOverviewReport(): Promise<DownloadableDocument> {
    return this._ask('csv');
  }

  private get _pickedIds(): string[] {
    return this._studentsService.selectedStudents.map(({ id }) => id);
  }

  private _ask<T>(format: 'json' | 'csv'): Promise<T> {
    return this._requestService.getData<T>('callout', 'club_attendance_overview', {
      learner_ids: this._pickedIds,
      date_from: this.fromDate,
      date_until: this.toDate,
      report_format: format,
    });
  }

  private _named(rows: ClubAttendanceRow[]): ClubAttendanceRow[] {
    const known = new Map(this._studentsService.students.students.map((learner) => [String(learner.id), learner]));
    const unknown = this._languageService.translate('COMMON.UNKNOWN').toLowerCase();
    return this._askedFor(rows).map((row) => ({
      ...row,
      name: joinName(known.get(String(row.student_id))) || unknown,
    }));
  }

  /** The demo's one answer holds the whole school. */
  private _askedFor(rows: ClubAttendanceRow[]): ClubAttendanceRow[] {
    if (!this._demoModeService.isDemoMode) return rows;
    const picked = new Set(this._pickedIds);
    return rows.filter(({ student_id }) => picked.has(String(student_id)));
  }
}
