import { joinName } from '../../../core/utilities/join-name';
import { ownNameKey } from '../../../people/services/own-names';
import { compareTexts } from '../../../ui/tables/comparators';
import { analyticsConstants } from '../analytics-constants';

/** The value of a choice that narrows nothing. */
export const N_A = 'n/a';

export interface AnalyticsFilterOption {
  id: string | number;
  /** What the request carries. */
  value: string | number | boolean;
  label: string;
  disabled?: boolean;
  isDefault?: boolean;
}

/** One field of an overview's form; it takes one value unless it says otherwise. */
export interface AnalyticsFilterSetting {
  label: string;
  /** Its name in the request. */
  key: string;
  options: AnalyticsFilterOption[];
  isTriBoolean?: boolean;
  isMultiple?: boolean;
}

type Id = string | number | null;
type Named = { id?: Id; name: string };
type Described = { id: Id; description?: string; active?: boolean };

/** The school's lists from which the filters' options come; one that could not be loaded is missing. */
export interface FilterSources {
  genders?: { id: Id; title: string }[];
  forms?: Named[] | null;
  years?: Named[] | null;
  houses?: Named[] | null;
  ethnicities?: Described[] | null;
  employees?: { id: Id; forename?: string; surname?: string }[] | null;
  /** Of behaviour or of achievement, as the report needs. */
  types?: Described[] | null;
}

type Translate = (key: string) => string;

const triBooleans = {
  pp: 'STUDENT_ACCOUNT_DETAILS.PUPIL_PREMIUM',
  eal: 'STUDENT_ACCOUNT_DETAILS.EAL',
  fsm: 'STUDENT_ACCOUNT_DETAILS.FREE_SCHOOL_MEALS',
  in_care: 'STUDENT_ACCOUNT_DETAILS.IS_IN_CARE',
  has_medical_condition: 'STUDENT_ACCOUNT_DETAILS.HAS_MEDICAL_CONDITION',
  sen: 'SEN.IS_SEN',
  boarder: 'STUDENT_ACCOUNT_DETAILS.BOARDER',
};

/** The filters on learners whose keys are allowed. */
export function getUserFiltersSettings(
  allowed: string[],
  { genders = [], forms, years, houses, ethnicities }: FilterSources,
  translate: Translate,
): AnalyticsFilterSetting[] {
  const answers = [
    { id: 1, value: true, label: translate('COMMON.YES') },
    { id: 2, value: false, label: translate('COMMON.NO') },
    { id: N_A, value: N_A, label: translate('COMMON.NOT_APPLICABLE') },
  ];
  const settings: AnalyticsFilterSetting[] = [
    ...Object.entries(triBooleans).map(([key, label]) => ({ key, label, options: answers, isTriBoolean: true })),
    {
      key: 'gender',
      label: 'STUDENT_ACCOUNT_DETAILS.GENDER',
      options: genders.map(({ id, title }) => ({
        id: id ?? N_A,
        value: id === null ? N_A : title,
        label: translate(ownNameKey({ id, title }) ?? title),
      })),
    },
    multiple('form_group_ids', 'GROUP.FORM', optionsOf(forms, 'name')),
    multiple('year_group_ids', 'GROUP.YEAR', optionsOf(years, 'name')),
    multiple('house_group_ids', 'GROUP.HOUSE', optionsOf(houses, 'name')),
    multiple(
      'ethnicity_ids',
      'STUDENT_ACCOUNT_DETAILS.ETHNICITY',
      optionsOf(
        ethnicities?.filter(({ active }) => active),
        'description',
      ),
    ),
  ];
  return offered(settings, allowed, translate);
}

/** The filters on records: the report's own types whatever is allowed, and those on staff where they are. */
export function getSpecialFiltersSettings(
  allowed: string[],
  { types, employees }: FilterSources,
  translate: Translate,
  reportId: string,
): AnalyticsFilterSetting[] {
  const isBehaviour = reportId === analyticsConstants.BEHAVIOUR_OVERVIEW_ID;
  const typesLabel = isBehaviour ? 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR_TYPES' : 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT_TYPES';
  const staff = byLabel(
    optionsOf(
      employees?.map((one) => ({ id: one.id, name: joinName(one) })),
      'name',
    ),
  );
  const settings = [
    multiple('type_ids', typesLabel, optionsOf(types, 'description')),
    multiple('recorded_by_employee_ids', 'ACHIEVEMENT_BEHAVIOUR.RECORDED_BY_EMPLOYEE', staff),
    multiple('involved_employee_ids', 'ACHIEVEMENT_BEHAVIOUR.INVOLVING_EMPLOYEE', staff),
  ];
  return offered(settings, ['type_ids', ...allowed], translate);
}

export function getGroupBySettings(values: string[], translate: Translate): AnalyticsFilterSetting {
  const nameOf = (value: string) => (groupings[value] ? translate(groupings[value]) : getLabelFromValue(value));
  const options = values.map((value) => ({
    id: value,
    value,
    label: nameOf(value),
  }));
  return multiple('group_by', translate('ANALYTICS.GROUP_BY'), byLabel(options));
}

const groupings: Record<string, string> = {
  week: 'ANALYTICS.BY_WEEK',
  month: 'ANALYTICS.BY_MONTH',
  year_group: 'ANALYTICS.BY_YEAR_GROUP',
  form_group: 'ANALYTICS.BY_FORM_GROUP',
  gender: 'STUDENT_ACCOUNT_DETAILS.GENDER',
  sen: 'SEN.SEN',
};

/** A grouping that the client does not know: "eal" is "EAL", and "bus_stop" is "Bus Stop". */
function getLabelFromValue(value: string): string {
  const parts = value.split('_');
  if (parts.length === 1 && value.length <= 3) return value.toUpperCase();
  return parts.map((part) => part.charAt(0).toUpperCase() + part.slice(1)).join(' ');
}

function multiple(key: string, label: string, options: AnalyticsFilterOption[]): AnalyticsFilterSetting {
  return { key, label, options, isMultiple: true };
}

function offered(settings: AnalyticsFilterSetting[], keys: string[], translate: Translate): AnalyticsFilterSetting[] {
  return settings
    .filter(({ key }) => keys.includes(key))
    .map((setting) => ({ ...setting, label: translate(setting.label) }));
}

/** An entry without an id stands for "all" in other lists, and is left out here. */
function optionsOf<T extends { id?: Id }>(items: T[] | null | undefined, field: keyof T): AnalyticsFilterOption[] {
  return (items ?? []).flatMap(({ id }, index) =>
    id == null ? [] : [{ id, value: id, label: String(items![index][field] ?? '') }],
  );
}

function byLabel(options: AnalyticsFilterOption[]): AnalyticsFilterOption[] {
  return options.sort((a, b) => compareTexts({ value: a.label }, { value: b.label }));
}
