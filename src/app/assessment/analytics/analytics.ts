/*
 * Frames the open report with its title, a named outlet for the header and the block with filters
 * and content. The open child state fills the outlet, so its name must stay the one that
 * reportPage uses for its view: 'header'.
 */
import { Component, inject } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { AnalyticsService } from '../services/analytics-service';
import { BAnalytics } from './b-analytics/b-analytics';

/** The page that all reports share. */
@Component({
  selector: 'analytics',
  imports: [BAnalytics, I18nPipe, PageFrame, UIView, UiPageContainer],
  template: `
    <page-frame>
      <ui-page-container>
        <h2 sheetHead>{{ analyticsService.reportName | i18n }}</h2>
        <ui-view sheetHead name="header" />
        <b-analytics />
      </ui-page-container>
    </page-frame>
  `,
})
export class Analytics {
  protected readonly analyticsService = inject(AnalyticsService);
}
