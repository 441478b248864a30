import { Injectable, inject } from '@angular/core';
import dayjs from 'dayjs';
import { ReportPicks } from '../../../assessment/shared/report-picks';
import { reportFault } from '../../../core/faults/faults';
import { Answer } from '../../../core/flow/answer';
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

interface Question {
  learner_ids: string[];
  date_from: string | null;
  date_until: string | null;
}

/** How often the picked learners came to each club. */
@Injectable({ providedIn: 'root' })
export class ClubAttendanceOverviewService implements Resettable {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _picks = inject(ReportPicks);

  readonly report = new Answer<Question, ClubAttendanceAnalytics>(async (question) => {
    const { clubs, learners } = await this._ask<ReportReply>(question, 'json');
    return { clubs: clubs ?? [], learners: this._named(learners ?? [], question) };
  });
  fromDate: string | null = null;
  toDate: string | null = null;

  constructor() {
    inject(RestoreService).register('clubAttendanceOverviewService', this);
  }

  get hasLearners(): boolean {
    return this._picks.learners.length > 0;
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this.report.reset();
    this.fromDate = this.toDate = null;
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

  updateReport(): void {
    const learner_ids = this._picks.learners.map(({ id }) => id);
    this.report.ask({ learner_ids, date_from: this.fromDate, date_until: this.toDate }).catch((failure) => {
      reportFault(failure);
      // Dates that were refused are taken back with the question.
      const { date_from, date_until } = this.report.asked!;
      Object.assign(this, { fromDate: date_from, toDate: date_until });
    });
  }

  /** The file is of the report on the screen. */
  exportAttendanceOverviewReport(): Promise<DownloadableDocument> {
    return this._ask(this.report.shown!.question, 'csv');
  }

  private _ask<T>(question: Question, report_format: 'json' | 'csv'): Promise<T> {
    return this._requestService.getData<T>('callout', 'club_attendance_overview', { ...question, report_format });
  }

  private _named(rows: ClubAttendanceRow[], { learner_ids }: Question): ClubAttendanceRow[] {
    const asked = this._askedFor(rows, learner_ids);
    const learners = this._studentsService.students.everyoneOf(asked.map(({ student_id }) => String(student_id)));
    const unknown = this._languageService.translate('CLUB.UNKNOWN_LEARNER');
    return asked.map((row, place) => ({ ...row, name: joinName(learners[place]) || unknown }));
  }

  /** The demo's one answer holds the whole school. */
  private _askedFor(rows: ClubAttendanceRow[], learnerIds: string[]): ClubAttendanceRow[] {
    if (!this._demoModeService.isDemoMode) return rows;
    const picked = new Set(learnerIds);
    return rows.filter(({ student_id }) => picked.has(String(student_id)));
  }
}
