import { inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Latest } from '../../../core/flow/latest';
import { LanguageService } from '../../../core/i18n/language-service';
import { StudentsService } from '../../../people/services/students-service';
import { DownloadableDocument } from '../../../ui/files/downloadable-document';
import { ReportExport } from '../analytics-report';
import { AppliedFilterEntry, appliedFiltersOf } from './applied-filters';
import { AnalyticsFiltersScope, AnalyticsQueryParams } from './query-params';

export interface OverviewReply {
  download: DownloadableDocument;
}

/** What the overviews with a form of filters share: the last answer, the query that made it, and its export. */
export abstract class OverviewService<Reply extends OverviewReply, Result> implements ReportExport {
  private readonly _studentsService = inject(StudentsService);
  private readonly _latest = new Latest();
  protected readonly _languageService = inject(LanguageService);
  protected _reportId = '';
  protected _scope: AnalyticsFiltersScope | null = null;

  readonly text = 'Export data';
  /** Null before the first Update, and an empty list after one that failed. */
  analytics: Result | [] | null = null;
  lastUsedQueryParams: AnalyticsQueryParams | null = null;
  /** Those of the last Update that worked. */
  appliedFilterData: AppliedFilterEntry[] = [];

  protected abstract _request(params: AnalyticsQueryParams): Promise<Reply>;
  protected abstract _resultOf(reply: Reply): Result | null | undefined;

  open(reportId: string, scope: AnalyticsFiltersScope): void {
    this.resetValues();
    this._reportId = reportId;
    this._scope = scope;
  }

  resetValues(): void {
    this._latest.drop();
    this._scope = this.analytics = this.lastUsedQueryParams = null;
    this.appliedFilterData = [];
  }

  /** Never rejects. */
  async update(params: AnalyticsQueryParams): Promise<void> {
    try {
      await this._latest.run(
        () => this._request(params),
        (reply) => this._take(reply, params),
      );
    } catch (failure) {
      reportFault(failure);
      this.analytics = [];
      this.lastUsedQueryParams = null;
    }
  }

  isReady(): boolean {
    return Array.isArray(this.analytics) ? this.analytics.length > 0 : !!this.analytics;
  }

  /** The file holds the records behind the report on the screen, ungrouped. */
  async fetch(): Promise<DownloadableDocument> {
    const params = { ...this.lastUsedQueryParams!, csv: true };
    delete params.group_by;
    return (await this._request(params)).download;
  }

  private _take(reply: Reply, params: AnalyticsQueryParams): void {
    this.analytics = this._resultOf(reply) ?? [];
    this.lastUsedQueryParams = params;
    this.appliedFilterData = appliedFiltersOf(
      params.filter,
      this._scope!,
      this._studentsService.selectedStudents,
      (key) => this._languageService.translate(key),
    );
  }
}
