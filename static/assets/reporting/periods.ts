/*
 * Reads the dashboard's chosen period into request fields, builds a calendar that picks whole
 * weeks, and shows the filter that belongs to a report period. The current choice is read from the
 * page at each call, so the fields follow what is selected at that moment. The calendar leaves the
 * chosen Monday and Sunday on the picker itself, where the caller's callback can read them.
 */
import flatpickr from 'flatpickr';
import weekSelect from 'flatpickr/dist/plugins/weekSelect/weekSelect';
import type { Instance } from 'flatpickr/dist/types/instance';
import type { Plugin } from 'flatpickr/dist/types/options';
import { dateText, niceDate, weekOf } from '../shared/dates.ts';
import { one, setHidden, valueOf } from '../shared/dom.ts';
import type { Fields } from '../shared/form-fields.ts';

/**
 * Both days are undefined until a week is chosen, and again once the choice is cleared.
 */
export type WeekPicker = Instance & { weekStartDay?: Date; weekEndDay?: Date };

export function getDashboardPeriod(): string {
  return valueOf('dashboard-stats-period');
}

export function getDashboardAPIParameters(): Fields {
  const period = getDashboardPeriod();
  const segment = window.getFilter?.();
  // A missing filter or an empty segment adds no key at all, and `term_id` goes along for a
  // selected term alone.
  return {
    period,
    ...(segment && { segment }),
    ...(period === 'selected_term' && { term_id: valueOf('dashboard-stats-term-id') }),
  };
}

export function initDashboardWeekPicker(
  selector: string,
  onChange: (dates: Date[], text: string, picker: WeekPicker) => void,
): WeekPicker {
  return flatpickr(selector, {
    weekNumbers: true,
    // A phone's own picker knows no weeks.
    disableMobile: true,
    locale: { firstDayOfWeek: 1 },
    plugins: [weekSelect() as Plugin],
    onChange(dates, text, picker: WeekPicker) {
      // Wednesday 9 September 2026 gives Monday the 7th and Sunday the 13th, shown as "07/09/2026
      // - 13/09/2026". A cleared choice gives an empty list, which unsets both days and empties
      // the input.
      const week = dates.length ? weekOf(dates[0]) : [];
      [picker.weekStartDay, picker.weekEndDay] = week;
      picker.input.value = week.map((day) => niceDate(dateText(day))).join(' - ');
      // Comes last, so that the caller finds the week's days and the input's text already in
      // place.
      onChange(dates, text, picker);
    },
  }) as WeekPicker;
}

/** The filter that a period needs. */
const FILTERS: Record<string, string | undefined> = {
  selected_term: 'terms',
  date_range: 'date-range',
  school_year: 'years',
  week: 'week',
};

/** Shows a period's filter in a group. The callback runs now unless the period waits for a choice in that filter. */
export function changeAdminReportPeriod(
  period: string | number,
  prefix: string,
  callback?: () => void,
  takesFocus = true,
): void {
  // A period made of digits alone skips the filters and goes straight to the callback.
  if (!/^\d+$/.test(String(period))) {
    const filters = `#${one('.sticky-filter') ? 'dashboard-stats' : prefix}-date-filters .period-filter`;
    const kind = FILTERS[period];
    // The selector matches the wanted filter too, so hiding has to come before showing. A selected
    // term leaves the other filters as they are.
    if (kind !== 'terms') setHidden(filters, true);
    if (kind) setHidden(`${filters}.${kind}`, false);
    // Focus must wait until the filter is shown, for a hidden input cannot take it.
    if (takesFocus && (kind === 'week' || kind === 'date-range')) one(`${filters}.${kind} input`)?.focus();
    if (kind && kind !== 'years') return;
  }
  callback?.();
}
