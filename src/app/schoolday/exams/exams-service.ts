import { Injectable, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { UserService } from '../../core/session/user-service';
import { TabItem } from '../../screens/services/navigation-service';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { LearnerLoad } from '../parts/learner-load';
import { ExamEntry, ExamResult, ExamTimetableEntry, ExamsData, MINUTE, prepareTimetableDate } from './exam-records';

const TABS = [
  { page: 'timetable', name: 'EXAM.TIMETABLE' },
  { page: 'entries', name: 'EXAM.ENTRIES' },
  { page: 'results', name: 'EXAM.RESULTS' },
] as const;

const offeredBy = (reply: ExamsData) => TABS.filter(({ page }) => reply[`show_${page}`]);

/** One learner's exams, a tab at a time. */
@Injectable({ providedIn: 'root' })
export class ExamsService implements Resettable {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _languageService = inject(LanguageService);
  private readonly _requestService = inject(RequestService);
  private readonly _userService = inject(UserService);

  readonly loading = new LearnerLoad(() => (this.exams = this.countdown = null));
  menu: TabItem[] = [];
  /** Only the list of the tab that is shown. */
  exams: { timetable?: ExamTimetableEntry[]; entries?: ExamEntry[]; results?: ExamResult[] } | null = null;
  /** The next exam and when it starts, if the school shows that. */
  countdown: { exam: string; endTime: number } | null = null;

  constructor() {
    inject(RestoreService).register('examsService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this.loading.reset();
    this.menu = [];
  }

  /** Staff who stay with a learner come back to the tab that they left. */
  leave(): void {
    this.initValues(!this._userService.user?.activeStudent);
  }

  async getExamsDataFromDb(learnerId: string, page?: string): Promise<void> {
    await this.loading.run(
      learnerId,
      () => this._ask(learnerId, page),
      (reply) => this._take(reply, page),
    );
  }

  async downloadExamTimetablePDF(learner_id: string): Promise<void> {
    const reply = await this._requestService.getData<{ document: string }>('exams', 'exam_timetable_pdf', {
      learner_id,
    });
    await this._attachmentsService.downloadDocument({
      filename: 'ExamTimetable',
      content: reply.document,
      mime_type: 'application/pdf',
    });
  }

  /** The tab may be one that only the learner before had; the first of this one's is shown then. */
  private async _ask(learner_id: string, page?: string): Promise<ExamsData> {
    const reply = await this._requestService.getData<ExamsData>('exams', 'exams', {
      learner_id,
      ...(page && { page }),
    });
    const tabs = offeredBy(reply);
    return page && tabs.length && !tabs.some((tab) => tab.page === page) ? this._ask(learner_id) : reply;
  }

  private _take(reply: ExamsData, asked?: string): void {
    const tabs = offeredBy(reply);
    // The strip of tabs is built anew for another list.
    if (tabs.map(({ name }) => name).join() !== this.menu.map(({ name }) => name).join()) {
      this.menu = tabs.map(({ name, page }) => ({ name, params: { page } }));
    }
    const page = (tabs.find((tab) => tab.page === asked) ?? tabs.at(0))?.page;
    const timetable = prepareTimetableDate(reply.timetable ?? [], this._languageService.translate('EXAM.TBA'));
    this.exams = page ? { [page]: { ...reply, timetable }[page] ?? [] } : null;
    const minutes = parseFloat(String(reply.countdown?.minutes_to_go));
    const hasCountdown = reply.show_countdown && Number.isFinite(minutes);
    this.countdown = hasCountdown
      ? { exam: reply.countdown!.exam ?? '', endTime: Date.now() + minutes * MINUTE }
      : null;
  }
}
