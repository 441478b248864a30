import { addDays, dateText } from '../shared/dates.ts';
import { byId, setValue, valueOf } from '../shared/dom.ts';
import type { Fields } from '../shared/form-fields.ts';
import type { Series } from '../shared/replies.ts';
import { drawWellbeingChart } from './chart.ts';
import { getSelectedComparisons } from './comparisons.ts';
import { type WeekPicker, changeAdminReportPeriod, getDashboardAPIParameters, getDashboardPeriod } from './periods.ts';
import { runningTerm, termBefore } from './terms.ts';

/** Counts the choices in the filters, also those that ask for nothing yet: a reply to an earlier one is dropped. */
let lastChoice = 0;

const isTermPeriod = (period: string) => period === 'this_term' || period === 'selected_term';

/** Moves a selector to its last entry, or to one that many before it. */
function chooseFromEnd(id: string, before: number): void {
  const selector = byId<HTMLSelectElement>(id);
  if (selector && selector.length > before) selector.selectedIndex = selector.length - 1 - before;
}

export function changeAnalyticsPeriod(): void {
  lastChoice++;
  const period = getDashboardPeriod();
  if (isTermPeriod(period)) {
    chooseFromEnd('dashboard-stats-term-id', 0);
    changeAnalyticsTerm(period);
  } else if (period === 'school_year') {
    chooseFromEnd('previous-year-id', 1);
  }
  changeAdminReportPeriod(isTermPeriod(period) ? 'selected_term' : period, 'previous', undefined, false);
  changeAdminReportPeriod(period, 'dashboard-stats', updateWellbeingData);
  window.changeEngagementPeriod?.(period);
}

/** Compares with the term before the one that is running, or before the one chosen. It sends nothing. */
export function changeAnalyticsTerm(period: string): void {
  lastChoice++;
  const terms = window.termList ?? [];
  const reference =
    period === 'this_term'
      ? runningTerm(terms, new Date())
      : terms.find(({ id }) => String(id) === valueOf('dashboard-stats-term-id'));
  const before = termBefore(terms, reference);
  if (before) setValue('previous-term-id', before.id);
}

/** Compares a picked week with the one before; that picker's change then asks for both. */
export function changeAnalyticsWeek([picked]: Date[]): void {
  if (!picked) return;
  const before = addDays(picked, -7);
  // The picker finds a week among the days that it shows, so it turns to the month first.
  window.previousWeekDate?.jumpToDate(before, false);
  window.previousWeekDate?.setDate(before, true);
}

function weekFields(prefix: string, { weekStartDay, weekEndDay }: Partial<WeekPicker> = {}): Fields {
  if (!weekStartDay || !weekEndDay) return {};
  return { [`${prefix}start_date`]: dateText(weekStartDay), [`${prefix}end_date`]: dateText(weekEndDay) };
}

export function getWellbeingDataAPIParams(): Fields {
  const period = getDashboardPeriod();
  return {
    ...getDashboardAPIParameters(),
    previous_period: period,
    ...(isTermPeriod(period) && { previous_period_id: valueOf('previous-term-id') }),
    ...(period === 'school_year' && { previous_period_id: valueOf('previous-year-id') }),
    ...(period === 'week' && weekFields('', window.analyticsWeekDate)),
    ...(period === 'week' && weekFields('previous_', window.previousWeekDate)),
  };
}

/** Asks for the series of the filters as they stand; only the reply to the last choice is drawn. */
export function updateWellbeingData(): void {
  const choice = ++lastChoice;
  const data = { ...getWellbeingDataAPIParams(), comparisons: getSelectedComparisons().map(({ code }) => code) };
  window.addAjaxRequest('wellbeing');
  window.authenticatedAPIRequest<Series[]>(
    `reports/wellbeing/${IS_TRAINING ? '?is_demo=1' : ''}`,
    (reply) => {
      const isDrawn = choice === lastChoice && drawWellbeingChart(reply);
      window.setAjaxRequestComplete('wellbeing');
      if (isDrawn) window.onWellbeingGraphLoaded?.();
    },
    'get',
    data,
  );
}
