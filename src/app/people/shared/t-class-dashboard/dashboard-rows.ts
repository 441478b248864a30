import { byAlphabet } from '../../../core/i18n/alphabet';
import { Comparator, compareNumbers } from '../../../ui/tables/comparators';
import { SortableItems, useSortableItems } from '../../../ui/tables/use-sortable-items';

/** A learner's row: the school decides on its fields and their order. */
export type DashboardLearner = Record<string, unknown>;

export interface DashboardCell {
  value?: unknown;
  /** Style text from the school. */
  css?: string;
}

export interface DashboardRow {
  id: unknown;
  cells: Record<string, DashboardCell>;
}

export interface DashboardTable {
  /** `value` is a translation key or a plain title. */
  headerItems: { key: string; value: string }[];
  formattedData: DashboardRow[];
}

interface Result {
  label?: string;
  result?: unknown;
  css?: string;
}

const headerItemsCollection: Record<string, string> = {
  surname: 'STUDENT_ACCOUNT_DETAILS.SURNAME',
  forename: 'SEATING_PLAN.FORENAME',
  form_group: 'GROUP.FORM',
  pp: 'STUDENT_ACCOUNT_DETAILS.PP',
  eal: 'STUDENT_ACCOUNT_DETAILS.EAL',
  sen_code: 'SEN.SEN_CODE',
  achievement_count: 'SEATING_PLAN.ACHIEVEMENT_COUNT',
  behaviour_count: 'SEATING_PLAN.BEHAVIOUR_COUNT',
  attendance: 'ATTENDANCE.ATTENDANCE',
};
const LISTS = ['achievement_count', 'behaviour_count', 'attendance', 'assessment_areas'];

/** Makes a table of what the school sends. A learner who is new may lack what the others have. */
export function createDashboard(learners: DashboardLearner[]): DashboardTable {
  const areas = new Map<string, string>();
  const formattedData = learners.map(({ id, ...fields }) => {
    const cells = Object.entries(fields).flatMap(([key, value]) => cellsOf(key, value, areas));
    return { id, cells: Object.fromEntries(cells) };
  });
  const fields = new Set(learners.flatMap(({ id: _id, ...others }) => Object.keys(others)));
  const keys = [...fields].flatMap((key) => (key === 'assessment_areas' && areas.size ? [...areas.keys()] : key));
  const headerItems = keys.map((key) => ({
    key,
    value: headerItemsCollection[key] ?? areas.get(key) ?? titleOf(key),
  }));
  return { headerItems, formattedData };
}

function cellsOf(key: string, value: unknown, areas: Map<string, string>): [string, DashboardCell][] {
  if (!LISTS.includes(key)) return [[key, { value: value || '' }]];
  const results = (Array.isArray(value) ? value : []) as Result[];
  if (key !== 'assessment_areas' || !results.length) return [[key, cellOf(results[0])]];
  return results.map((area) => {
    const areaKey = `assessment_area_${(area.label ?? '').toLowerCase().replaceAll(' ', '_')}`;
    areas.set(areaKey, area.label ?? '');
    return [areaKey, cellOf(area)];
  });
}

function cellOf(result: Result | undefined): DashboardCell {
  return { value: result?.result, css: result?.css };
}

/** A field that the client does not know: "reading_age" gives "Reading Age". */
function titleOf(key: string): string {
  return key
    .split('_')
    .map((part) => part.charAt(0).toUpperCase() + part.slice(1))
    .join(' ');
}

/** Stands for a row's place in the school's list, where the key of a column would. */
const PLACE = '#';

/** Equal rows stand by their names, then as they came, and turn round with the others. */
export function useDashboardRows(getRows: () => DashboardRow[]): SortableItems<DashboardRow> {
  return useSortableItems(getRows, {
    key: 'surname',
    startsAfresh: true,
    columns: (key) => ({
      value: (row) => (key === PLACE ? getRows().indexOf(row) : row.cells[key]?.value),
      compare: key === 'attendance' ? compareNumbers : compareValues,
      thenBy: ['surname', PLACE],
    }),
  });
}

const KINDS = ['boolean', 'number', 'string'];

/** Yes and no, then numbers, then words, then what is missing. */
const compareValues: Comparator = ({ value: a }, { value: b }) => {
  const [kindA, kindB] = [a, b].map((value) => (KINDS.indexOf(typeof value) + 4) % 4);
  if (kindA !== kindB) return kindA - kindB;
  // Results may come as texts: "9.5" stands before "10.2".
  return Number(a) - Number(b) || byAlphabet(String(a ?? ''), String(b ?? ''));
};
