import { formats } from '../../../ui/dates/date-formats';
import { formatDate } from '../../../ui/dates/dates';
import { AnalyticsFilterSetting } from './filter-settings';
import { AnalyticsFiltersScope, AnalyticsQueryParams } from './query-params';

export interface AppliedFilterEntry {
  label: string;
  value: string;
}

/** A query in words: its dates, its learners, the filters on records, then those on learners. */
export function appliedFiltersOf(
  { from_date, until_date, student, ...others }: AnalyticsQueryParams['filter'],
  settings: Pick<AnalyticsFiltersScope, 'userFiltersSettings' | 'otherFiltersSettings'>,
  learners: { fullName?: string }[],
  translate: (key: string) => string,
): AppliedFilterEntry[] {
  const dates = [from_date, until_date].map((date) => formatDate(date, formats.defaultDate)).join(' - ');
  const names = learners.map(({ fullName }) => fullName).join(', ');
  return [
    { label: translate('DATE_TIMING.DATE'), value: dates },
    ...(others.student_ids ? [{ label: translate('ROLE.STUDENTS'), value: names }] : []),
    ...entriesOf(others, settings.otherFiltersSettings),
    ...entriesOf(student, settings.userFiltersSettings),
  ];
}

function entriesOf(fields: object = {}, settings: AnalyticsFilterSetting[] = []): AppliedFilterEntry[] {
  return Object.entries(fields).flatMap(([key, sent]) => {
    const setting = settings.find((candidate) => candidate.key === key);
    if (!setting) return [];
    const labels = setting.options
      .filter(({ value }) => [sent].flat().includes(value))
      .map(({ label }) => (key === 'year_group_ids' ? label.replace('Year ', '') : label));
    return [{ label: setting.label, value: labels.join(', ') }];
  });
}
