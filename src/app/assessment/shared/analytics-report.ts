import { ProviderToken, Type } from '@angular/core';
import { ResolvableLiteral } from '@uirouter/core';
import { Answer } from '../../core/flow/answer';
import { DownloadableDocument } from '../../ui/files/downloadable-document';

/** The button above a report that saves it as a file. The header keeps it busy, and saves what comes. */
export interface ReportExport {
  /** A translation key or a text; "Export" if unsaid. */
  text?: string;
  /** There is something to export. */
  isReady(): boolean;
  fetch(): Promise<DownloadableDocument>;
}

/** All that the analytics page knows of a report. */
export interface AnalyticsReport {
  /** `pageLoad` lines. */
  loads: ResolvableLiteral[];
  filters: Type<unknown>;
  content: Type<unknown>;
  /** Holds what the report shows, and is reset once another page or report has opened. */
  service: ProviderToken<{ readonly report: Answer<any, unknown>; resetValues(): void }>;
  /** Called when the report opens, and may `inject`. */
  export?: () => ReportExport;
}
