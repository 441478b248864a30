/*
 * Checks the rules that lead from the school's lists to a query and back into words. The first
 * group covers which filters are offered and how their options are named and sorted; the second
 * feeds such settings through the default models, the query and the applied filters. Both share
 * one set of sources and a stand-alone translate function, so no Angular services are needed.
 */
import { appliedFiltersOf } from './applied-filters';
import {
  AnalyticsFilterSetting,
  FilterSources,
  getGroupBySettings,
  getSpecialFiltersSettings,
  getUserFiltersSettings,
} from './filter-settings';
import { FilterModel, getFormattedParams, initDefaultModels, isInForce } from './query-params';

/**
 * Keeps the part after the first dot: "COMMON.YES" becomes "YES".
 */
const translate = (key: string) => key.split('.')[1];
const labelsOf = ({ options }: AnalyticsFilterSetting) => options.map(({ label }) => label);

/**
 * Holds the edge cases on purpose: entries with a null id, a list that is null, and an inactive
 * ethnicity.
 */
const sources: FilterSources = {
  genders: [
    { id: null, title: 'Select All' },
    { id: 1, title: 'Male' },
  ],
  years: [
    { id: null, name: 'Select All' },
    { id: '7', name: 'Year 7' },
    { id: '8', name: 'Year 8' },
  ],
  houses: null,
  ethnicities: [
    { id: 1, description: 'Offered', active: true },
    { id: 2, description: 'Retired', active: false },
  ],
  employees: [
    { id: '1', forename: 'Ben', surname: 'Cole' },
    { id: '2', forename: 'amy', surname: 'Dunn' },
  ],
  types: [{ id: 5, description: 'Late' }],
};

describe('the filters that an overview offers', () => {
  it.each([
    ['has_medical_condition', ['YES', 'NO', 'NOT_APPLICABLE']],
    ['year_group_ids', ['Year 7', 'Year 8']],
    ['house_group_ids', []],
    ['ethnicity_ids', ['Offered']],
  ])('offers %s alone where only it is allowed', (key, labels) => {
    // The unknown key shoe_size matches no setting and adds nothing. A null list of houses still
    // gives its field, with no options.
    expect(getUserFiltersSettings([key, 'shoe_size'], sources, translate).map(labelsOf)).toEqual([labels]);
  });

  it("always offers the report's own types, and staff by the alphabet where they are allowed", () => {
    const [types, ...others] = getSpecialFiltersSettings([], sources, translate, 'achievementoverview');
    expect([types.label, others]).toEqual(['ACHIEVEMENT_TYPES', []]);
    const settings = getSpecialFiltersSettings(['involved_employee_ids'], sources, translate, 'behaviouroverview');
    expect(settings.map(({ label }) => label)).toEqual(['BEHAVIOUR_TYPES', 'INVOLVING_EMPLOYEE']);
    // Sorting by surname, or by character code with capitals first, would put Ben Cole ahead.
    expect(labelsOf(settings[1])).toEqual(['amy Dunn', 'Ben Cole']);
  });

  it('names and sorts any grouping that the school sends', () => {
    const setting = getGroupBySettings(['week', 'sen', 'bus_stop', 'month'], translate);
    // "bus_stop" has no known name and is built from its parts; month comes before week because
    // labels are sorted, not the values sent.
    expect(labelsOf(setting)).toEqual(['Bus Stop', 'BY_MONTH', 'BY_WEEK', 'SEN']);
  });
});

describe("an overview's query", () => {
  const userFiltersSettings = getUserFiltersSettings(['pp', 'gender', 'year_group_ids'], sources, translate);
  // The settings keep their own fixed order, tri-booleans first, whatever the order of the allowed
  // keys, and this destructuring relies on it.
  const [pp, gender, years] = userFiltersSettings.map(({ options }) => options);
  const unset = initDefaultModels(userFiltersSettings);
  const dates = { from_date: '2026-10-10', until_date: '2026-11-09' };
  const choices = { fromDate: dates.from_date, toDate: dates.until_date, groupBy: [], filter: {}, learnerIds: [] };

  it.each<[FilterModel, object | undefined]>([
    [{}, undefined],
    [{ pp: pp[1] }, { pp: false }],
    [{ gender: gender[0] }, undefined],
    [
      { gender: gender[1], year_group_ids: years },
      { gender: 'Male', year_group_ids: ['7', '8'] },
    ],
  ])('sends only what narrows (%#)', (chosen, student) => {
    const userFilter = { ...unset, ...chosen };
    // Choosing pp[1], "No", must send false, while gender[0] has a null id, becomes N_A and sends
    // nothing. An undefined student equals a missing key under toEqual.
    expect(getFormattedParams({ ...choices, userFilter }).filter).toEqual({ ...dates, student });
    expect(isInForce(userFilter)).toBe(!!student);
  });

  it('is put into words: dates, learners, records, then the filters on learners', () => {
    const otherFiltersSettings = getSpecialFiltersSettings([], sources, translate, 'behaviouroverview');
    // The years are given as 8, 7 and expected as "7, 8", the order of the options. No setting has
    // the key shoe_size, so it must not appear in words.
    const student = { pp: false, year_group_ids: ['8', '7'], shoe_size: 4 };
    const filter = { ...dates, student, student_ids: ['1', '2'], type_ids: [5] };
    const learners = [{ fullName: 'Amara Osei' }, { fullName: 'Kofi Osei' }];
    const entries = appliedFiltersOf(filter, { userFiltersSettings, otherFiltersSettings }, learners, translate);
    expect(entries.map(({ label, value }) => `${label}: ${value}`)).toEqual([
      'DATE: 10/10/2026 - 09/11/2026',
      'STUDENTS: Amara Osei, Kofi Osei',
      'BEHAVIOUR_TYPES: Late',
      'PUPIL_PREMIUM: NO',
      'YEAR: 7, 8',
    ]);
  });
});
