import { Component, ElementRef, Injector, afterNextRender, inject, viewChild } from '@angular/core';
import type { ChartOptions } from 'chart.js';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { BChart } from '../../../ui/charts/b-chart/b-chart';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { HomeworkOverviewService } from './homework-overview-service';
import { GROUP, HomeworkOverviewGroup, HomeworkOverviewYear, SUBJECT, YEARS } from './overview-levels';
import { THomeworkOverview } from './t-homework-overview';

/** The level of the homework overview that is shown, with the ways down and up. */
@Component({
  selector: 'b-homework-analytics',
  imports: [BChart, Busy, I18nPipe, SvgUse, THomeworkOverview, UiEmpty],
  templateUrl: './b-homework-analytics.html',
  styleUrl: './b-homework-analytics.scss',
})
export class BHomeworkAnalytics {
  private readonly _injector = inject(Injector);
  private readonly _firstHeading = viewChild<ElementRef<HTMLElement>>('heading');
  protected readonly overview = inject(HomeworkOverviewService);

  protected readonly levels = { YEARS, SUBJECT, GROUP };
  protected readonly loading = new Action('load');
  protected readonly options: ChartOptions = {
    datasets: { bar: { maxBarThickness: 96 } },
    scales: {
      x: { ticks: { autoSkip: false } },
      y: {
        title: { display: true, text: inject(LanguageService).translate('HOMEWORK.HOMEWORK_DUE_COUNT') },
        ticks: { precision: 0 },
      },
    },
  };

  protected get title(): string {
    const { year, subject, group } = this.overview.choices;
    const named = this.overview.analytics?.level === GROUP ? [year, subject, group] : [year, subject];
    return named.flatMap((choice) => choice?.name || []).join(' - ');
  }

  /** Nothing on a bar itself shows that it leads on. */
  protected get hasBars(): boolean {
    const shown = this.overview.analytics;
    if (shown?.level === YEARS) return shown.years.some(({ subjects }) => subjects?.length);
    return shown?.level === SUBJECT && shown.groups.length > 0;
  }

  protected selectSubject(year: HomeworkOverviewYear, place: number): void {
    this._step(() => this.overview.selectSubject(year, year.subjects![place]));
  }

  protected selectGroup(group: HomeworkOverviewGroup): void {
    this._step(() => this.overview.selectGroup(group));
  }

  protected goBack(): void {
    this._step(() => this.overview.goBack());
  }

  /** What was pressed goes with its level, so the next level's heading takes the focus and comes into view. */
  private _step(load: () => Promise<boolean>): void {
    const focusHeading = () => this._firstHeading()?.nativeElement.focus();
    void this.loading.run(load, {
      done: (isShown) => isShown && afterNextRender(focusHeading, { injector: this._injector }),
    });
  }
}
