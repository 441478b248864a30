import { AnalyticsFilterOption, AnalyticsFilterSetting, N_A } from './filter-settings';

type FieldValue = AnalyticsFilterOption['value'];
export type FilterFields = Record<string, FieldValue | FieldValue[]>;

/** What is chosen in some filters, by their keys. A change makes a new record, so an old one can be kept. */
export type FilterModel = Readonly<Record<string, AnalyticsFilterOption[] | AnalyticsFilterOption | null>>;

export interface AnalyticsQueryParams {
  filter: {
    from_date: string;
    until_date: string;
    student?: FilterFields;
    student_ids?: string[];
    [recordFilter: string]: unknown;
  };
  group_by?: FieldValue[];
  csv: boolean;
  /** Points are added up, else records are counted. */
  points?: FieldValue;
}

/** What a report hands its form: the first dates, the fields to offer, and what Update does. */
export interface AnalyticsFiltersScope {
  fromDate: string;
  toDate: string;
  groupBySettings: AnalyticsFilterSetting;
  userFiltersSettings: AnalyticsFilterSetting[];
  otherFiltersSettings?: AnalyticsFilterSetting[];
  yAxisSettings?: AnalyticsFilterSetting;
  onUpdateClick(params: AnalyticsQueryParams): Promise<unknown>;
}

export interface FormChoices {
  fromDate: string;
  toDate: string;
  groupBy: AnalyticsFilterOption[];
  yAxis?: AnalyticsFilterOption;
  filter: FilterModel;
  userFilter: FilterModel;
  learnerIds: string[];
}

export function initDefaultModels(settings: AnalyticsFilterSetting[] = []): FilterModel {
  const unset = ({ isMultiple, isTriBoolean, options }: AnalyticsFilterSetting) =>
    isMultiple ? [] : isTriBoolean ? options.find(({ id }) => id === N_A)! : null;
  return Object.fromEntries(settings.map((setting) => [setting.key, unset(setting)]));
}

export function isInForce(model: FilterModel): boolean {
  return Object.keys(getFormattedFilterParams(model)).length > 0;
}

export function getFormattedParams(choices: FormChoices): AnalyticsQueryParams {
  const { fromDate, toDate, groupBy, yAxis, filter, userFilter, learnerIds } = choices;
  return {
    filter: {
      from_date: fromDate,
      until_date: toDate,
      ...(isInForce(userFilter) && { student: getFormattedFilterParams(userFilter) }),
      ...(learnerIds.length > 0 && { student_ids: learnerIds }),
      ...getFormattedFilterParams(filter),
    },
    group_by: groupBy.map(({ value }) => value),
    csv: false,
    ...(yAxis && { points: yAxis.value }),
  };
}

/** Nothing empty is sent, but "No" is. */
function getFormattedFilterParams(model: FilterModel): FilterFields {
  const fields: FilterFields = {};
  for (const [key, chosen] of Object.entries(model)) {
    if (!Array.isArray(chosen)) {
      if (chosen && chosen.value !== N_A) fields[key] = chosen.value;
    } else if (chosen.length) fields[key] = chosen.map(({ value }) => value);
  }
  return fields;
}
