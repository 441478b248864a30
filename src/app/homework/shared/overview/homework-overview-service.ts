import { Injectable, inject } from '@angular/core';
import { Latest } from '../../../core/flow/latest';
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

/** How much homework is due in a period: by year and subject, then by group, then one by one. */
@Injectable({ providedIn: 'root' })
export class HomeworkOverviewService implements Resettable {
  private readonly _requestService = inject(RequestService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _latest = new Latest();

  fromDate: string | null = null;
  toDate: string | null = null;
  /** A choice stays made when its load fails, so it can be ahead of the level shown. */
  choices: Choices = {};
  analytics: HomeworkAnalytics | null = null;

  constructor() {
    inject(RestoreService).register('homeworkOverviewService', this);
  }

  /** A list of years or of homework is not exported while it is empty. */
  get canExport(): boolean {
    const shown = this.analytics;
    if (shown?.level === YEARS) return shown.years.length > 0;
    return shown?.level === GROUP ? shown.rows.length > 0 : !!shown;
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this._latest.drop();
    this.fromDate = this.toDate = this.analytics = null;
    this.choices = {};
  }

  /** The years, for the period that the school chooses. */
  open(): Promise<boolean> {
    return this._latest.run(
      () => this._getHomeworkOverview<HomeworkOverviewYear>({}),
      ({ from, until, data }) => {
        this.fromDate = from ?? null;
        this.toDate = until ?? null;
        this.choices = {};
        this.analytics = yearsLevel(data ?? []);
      },
    );
  }

  selectSubject(year: HomeworkOverviewYear, subject: HomeworkOverviewSubject): Promise<boolean> {
    this.choices = { year, subject };
    return this._show(this.choices);
  }

  selectGroup(group: HomeworkOverviewGroup): Promise<boolean> {
    this.choices = { ...this.choices, group };
    return this._show(this.choices);
  }

  goBack(): Promise<boolean> {
    return this._show(above(this.analytics?.level ?? YEARS, this.choices));
  }

  changeDates({ fromDate, untilDate }: FromToDates): Promise<boolean> {
    this.fromDate = fromDate || this.fromDate;
    this.toDate = untilDate || this.toDate;
    return this._show(this.choices, { from_date: fromDate, until_date: untilDate });
  }

  /** The whole period, whatever is chosen. */
  async getHomeworkExport(): Promise<DownloadableDocument> {
    type Reply = { download: DownloadableDocument };
    return (await this._requestService.getData<Reply>('homework', 'homeworkExport', this._period)).download;
  }

  private get _period(): Params {
    return { from_date: this.fromDate, until_date: this.toDate };
  }

  /** Choices, level and figures change together. */
  private _show(choices: Choices, period = this._period): Promise<boolean> {
    return this._latest.run(
      () => this._fetch(levelOf(choices), { ...period, ...paramsOf(choices) }),
      (analytics) => Object.assign(this, { choices, analytics }),
    );
  }

  private async _fetch(level: HomeworkAnalytics['level'], params: Params): Promise<HomeworkAnalytics> {
    const list = async <T>() => (await this._getHomeworkOverview<T>(params)).data ?? [];
    if (level === YEARS) return yearsLevel(await list());
    if (level === SUBJECT) return subjectLevel(await list());
    const rows = await list<HomeworkOverviewRow>();
    return groupLevel(rows, await this._ownersOf(rows));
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
