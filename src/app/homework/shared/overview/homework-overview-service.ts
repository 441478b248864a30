import { Injectable, inject } from '@angular/core';
import { Answer } from '../../../core/flow/answer';
import { RequestService } from '../../../core/request/request-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { EmployeeRecord, TeachersService } from '../../../people/services/teachers-service';
import { FromToDates } from '../../../ui/dates/b-from-to-dates/b-from-to-dates';
import { DownloadableDocument } from '../../../ui/files/downloadable-document';
import {
  Choices,
  GROUP,
  HomeworkAnalytics,
  HomeworkOverviewGroup,
  HomeworkOverviewRow,
  HomeworkOverviewSubject,
  HomeworkOverviewYear,
  SUBJECT,
  YEARS,
  above,
  groupLevel,
  levelOf,
  paramsOf,
  subjectLevel,
  yearsLevel,
} from './overview-levels';

interface OverviewReply<T> {
  from?: string | null;
  until?: string | null;
  data?: T[] | null;
}

type Params = Record<string, unknown>;

/** Without a period the school chooses it. */
interface Question {
  choices: Choices;
  period: { from_date?: string | null; until_date?: string | null };
}

interface Level {
  from: string | null;
  until: string | null;
  analytics: HomeworkAnalytics;
}

/** How much homework is due in a period: by year and subject, then by group, then one by one. */
@Injectable({ providedIn: 'root' })
export class HomeworkOverviewService implements Resettable {
  private readonly _requestService = inject(RequestService);
  private readonly _teachersService = inject(TeachersService);
  readonly report = new Answer<Question, Level>((question) => this._fetch(question));

  constructor() {
    inject(RestoreService).register('homeworkOverviewService', this);
  }

  get fromDate(): string | null {
    return this.report.asked?.period.from_date || (this.report.shown?.value.from ?? null);
  }

  get toDate(): string | null {
    return this.report.asked?.period.until_date || (this.report.shown?.value.until ?? null);
  }

  /** Those of the level shown. */
  get choices(): Choices {
    return this.report.shown?.question.choices ?? {};
  }

  get analytics(): HomeworkAnalytics | null {
    return this.report.shown?.value.analytics ?? null;
  }

  /** A list of years or of homework is not exported while it is empty. */
  get canExport(): boolean {
    const shown = this.report.value?.analytics;
    if (shown?.level === YEARS) return shown.years.length > 0;
    return shown?.level === GROUP ? shown.rows.length > 0 : !!shown;
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this.report.reset();
  }

  /** The years, for the period that the school chooses. */
  open(): Promise<boolean> {
    return this.report.ask({ choices: {}, period: {} });
  }

  selectSubject(year: HomeworkOverviewYear, subject: HomeworkOverviewSubject): Promise<boolean> {
    return this._show({ year, subject });
  }

  selectGroup(group: HomeworkOverviewGroup): Promise<boolean> {
    return this._show({ ...this.choices, group });
  }

  goBack(): Promise<boolean> {
    return this._show(above(this.analytics?.level ?? YEARS, this.choices));
  }

  changeDates({ fromDate, untilDate }: FromToDates): Promise<boolean> {
    const { choices = {} } = this.report.asked ?? {};
    return this.report.ask({ choices, period: { from_date: fromDate, until_date: untilDate } });
  }

  /** The whole period, whatever is chosen. */
  async getHomeworkExport(): Promise<DownloadableDocument> {
    type Reply = { download: DownloadableDocument };
    return (await this._requestService.getData<Reply>('homework', 'homeworkExport', { ...this._period })).download;
  }

  private get _period(): Question['period'] {
    return { from_date: this.fromDate, until_date: this.toDate };
  }

  private _show(choices: Choices): Promise<boolean> {
    return this.report.ask({ choices, period: this._period });
  }

  private async _fetch({ choices, period }: Question): Promise<Level> {
    const { from, until, data } = await this._getHomeworkOverview<any>({ ...period, ...paramsOf(choices) });
    const analytics = await this._levelOf(choices, data ?? []);
    return { from: from ?? this.fromDate, until: until ?? this.toDate, analytics };
  }

  private async _levelOf(choices: Choices, data: any[]): Promise<HomeworkAnalytics> {
    const level = levelOf(choices);
    if (level === YEARS) return yearsLevel(data);
    return level === SUBJECT ? subjectLevel(data) : groupLevel(data, await this._ownersOf(data));
  }

  private _getHomeworkOverview<T>(params: Params): Promise<OverviewReply<T>> {
    return this._requestService.getData('homework', 'homeworkOverview', params);
  }

  private async _ownersOf(rows: HomeworkOverviewRow[]): Promise<EmployeeRecord[]> {
    const ids = new Set(rows.flatMap(({ owner_id }) => owner_id ?? []));
    if (!ids.size) return [];
    return (await this._teachersService.getEmployeesFromDb({ employee_ids: [...ids] })).employees ?? [];
  }
}
