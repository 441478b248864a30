/*
 * Holds what the user picks in an overview's form and turns it into one query. The first values
 * come from the scope; the handlers then change plain fields, and updateReport checks them, adds
 * the learners held in the shared ReportPicks, has getFormattedParams build the query and passes
 * it to the scope's onUpdateClick.
 */
import { Component, ElementRef, Injector, OnInit, afterNextRender, inject, input, viewChild } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { mapToIds } from '../../../../people/services/learner-records';
import { BFromToDates, FromToDates } from '../../../../ui/dates/b-from-to-dates/b-from-to-dates';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { ReportPicks } from '../../report-picks';
import { AnalyticsFilterOption } from '../filter-settings';
import { AnalyticsFiltersScope, FilterModel, getFormattedParams, initDefaultModels, isInForce } from '../query-params';
import { OptionalFilters } from './optional-filters';

const isPeriod = ({ id }: AnalyticsFilterOption) => id === 'month' || id === 'week';

/** The form of an overview. It knows no report: its fields, and what Update does, come with the scope. */
@Component({
  selector: 'b-analytics-overview-filters',
  imports: [BFromToDates, BSelect, Busy, I18nPipe, OptionalFilters, SvgUse],
  templateUrl: './b-analytics-overview-filters.html',
  styleUrl: './b-analytics-overview-filters.scss',
})
export class BAnalyticsOverviewFilters implements OnInit {
  private readonly _injector = inject(Injector);
  private readonly _notificationService = inject(NotificationService);
  private readonly _picks = inject(ReportPicks);
  private readonly _toggle = viewChild<ElementRef<HTMLElement>>('toggle');
  /** Whether such filters were in force when the panel last closed. */
  private _isOptionalFilterActive = false;

  readonly filtersScope = input<AnalyticsFiltersScope | null>();

  protected readonly updating = new Action('load');
  protected fromDate?: string | null;
  protected toDate?: string | null;
  protected groupBy: AnalyticsFilterOption[] = [];
  protected yAxis?: AnalyticsFilterOption;
  protected filter: FilterModel = {};
  protected userFilter: FilterModel = {};
  protected isOptionalFiltersVisible = false;

  /**
   * Inputs are not yet set while the fields are initialised, so the scope is read here, and once:
   * a later scope would not refill the form. Without y-axis settings yAxis stays undefined, and
   * the query then carries no points.
   */
  ngOnInit(): void {
    const scope = this.filtersScope();
    this.fromDate = scope?.fromDate;
    this.toDate = scope?.toDate;
    this.yAxis = scope?.yAxisSettings?.options.find(({ isDefault }) => isDefault);
    this.filter = initDefaultModels(scope?.otherFiltersSettings);
    this.userFilter = initDefaultModels(scope?.userFiltersSettings);
  }

  /**
   * Picked learners count at once, the other filters only as they stood at the last closing.
   */
  protected get isNarrowed(): boolean {
    return this._isOptionalFilterActive || this._picks.learners.length > 0;
  }

  protected onDateChange({ fromDate, untilDate }: FromToDates): void {
    this.fromDate = fromDate;
    this.toDate = untilDate;
  }

  /** Months and weeks exclude each other. A phone's own list can hand in both at once, and the first then stays. */
  protected onGroupBySelect(chosen: AnalyticsFilterOption[], options: AnalyticsFilterOption[]): void {
    const period = chosen.find(isPeriod);
    // With month and week both chosen, month first, week is disabled here, and the filter below,
    // which reads these fresh flags, leaves month alone. Options are compared by identity, so both
    // arrays must hold the same objects. With no period chosen, the flags are cleared.
    for (const option of options) option.disabled = !!period && isPeriod(option) && option !== period;
    this.groupBy = chosen.filter(({ disabled }) => !disabled);
  }

  protected toggleFiltersVisibility(): void {
    this.isOptionalFiltersVisible = !this.isOptionalFiltersVisible;
    if (this.isOptionalFiltersVisible) return;
    this._isOptionalFilterActive = isInForce(this.userFilter) || isInForce(this.filter);
    // An event handler has no injection context, so the injector is passed. Focus waits until the
    // closed panel has been rendered.
    afterNextRender(() => this._toggle()?.nativeElement.focus(), { injector: this._injector });
  }

  protected updateReport(scope: AnalyticsFiltersScope): void {
    const { fromDate, toDate, groupBy, yAxis, filter, userFilter } = this;
    // There is no return here, so a form that lacks both grouping and dates gets both messages
    // from one press.
    if (!groupBy.length)
      this._refuse('ERROR_NOTIFICATION.LABEL_REQUIRED_FIELD', { LABEL: scope.groupBySettings.label });
    if (!fromDate || !toDate) return this._refuse('ERROR_NOTIFICATION.DATE_RANGE_REQUIRED');
    if (!groupBy.length) return;
    const learnerIds = mapToIds(this._picks.learners);
    const params = getFormattedParams({ fromDate, toDate, groupBy, yAxis, filter, userFilter, learnerIds });
    void this.updating.run(() => scope.onUpdateClick(params));
  }

  private _refuse(text: string, params?: Record<string, string>): void {
    void this._notificationService.showErrorNotification({ text, params });
  }
}
