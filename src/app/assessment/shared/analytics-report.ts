import { ProviderToken, Type } from '@angular/core';
import { ResolvableLiteral } from '@uirouter/core';

/** All that the analytics page knows of a report. */
export interface AnalyticsReport {
  /** `pageLoad` lines. */
  loads: ResolvableLiteral[];
  filters: Type<unknown>;
  content: Type<unknown>;
  /** Holds what the report shows, and is reset once another page or report has opened. */
  service: ProviderToken<{ resetValues(): void }>;
}
