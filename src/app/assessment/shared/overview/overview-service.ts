import { inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Answer } from '../../../core/flow/answer';
import { LanguageService } from '../../../core/i18n/language-service';
import { DownloadableDocument } from '../../../ui/files/downloadable-document';
import { ReportExport } from '../analytics-report';
import { ReportPicks } from '../report-picks';
import { AppliedFilterEntry, appliedFiltersOf } from './applied-filters';
import { AnalyticsFiltersScope, AnalyticsQueryParams } from './query-params';

export interface OverviewReply {
  download: DownloadableDocument;
}

/** What the overviews with a form of filters share: the last answer, the query that made it, and its export. */
export abstract class OverviewService<Reply extends OverviewReply, Result> implements ReportExport {
  private readonly _picks = inject(ReportPicks);
  protected readonly _languageService = inject(LanguageService);
  protected _reportId = '';
  protected _scope: AnalyticsFiltersScope | null = null;

  readonly text = 'ANALYTICS.EXPORT_RECORDS';
  /** The report on the screen, with the filters that made it in words. A refused Update leaves both. */
  readonly report = new Answer<{ params: AnalyticsQueryParams; filters: AppliedFilterEntry[] }, Result | []>(
    async ({ params }) => this._resultOf(await this._request(params)) ?? [],
  );

  protected abstract _request(params: AnalyticsQueryParams): Promise<Reply>;
  protected abstract _resultOf(reply: Reply): Result | null | undefined;

  open(reportId: string, scope: AnalyticsFiltersScope): void {
    this.resetValues();
    this._reportId = reportId;
    this._scope = scope;
  }

  resetValues(): void {
    this.report.reset();
    this._scope = null;
  }

  /** Null before the first Update. */
  get analytics(): Result | [] | null {
    return this.report.shown?.value ?? null;
  }

  get lastUsedQueryParams(): AnalyticsQueryParams | null {
    return this.report.shown?.question.params ?? null;
  }

  get appliedFilterData(): AppliedFilterEntry[] {
    return this.report.shown?.question.filters ?? [];
  }

  /** Never rejects. */
  async update(params: AnalyticsQueryParams): Promise<void> {
    // Other learners may be picked before the answer comes.
    const { learners } = this._picks;
    const translate = (key: string) => this._languageService.translate(key);
    const filters = appliedFiltersOf(params.filter, this._scope!, learners, translate);
    await this.report.ask({ params, filters }).catch(reportFault);
  }

  isReady(): boolean {
    const { value } = this.report;
    return Array.isArray(value) ? value.length > 0 : !!value;
  }

  /** The file holds the records behind the report on the screen, ungrouped. */
  async fetch(): Promise<DownloadableDocument> {
    const params = { ...this.lastUsedQueryParams!, csv: true };
    delete params.group_by;
    return (await this._request(params)).download;
  }
}
