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
  form_group: 'GROUP.FORM',
  pp: 'STUDENT_ACCOUNT_DETAILS.PP',
  eal: 'STUDENT_ACCOUNT_DETAILS.EAL',
  sen_code: 'SEN.SEN_CODE',
};
const LISTS = ['achievement_count', 'behaviour_count', 'attendance', 'assessment_areas'];

/** Makes a table of what the school sends; the first learner's fields are its columns. */
export function createDashboard(learners: DashboardLearner[]): DashboardTable {
  const areas = new Map<string, string>();
  const formattedData = learners.map(({ id, ...fields }) => {
    const cells = Object.entries(fields).flatMap(([key, value]) => cellsOf(key, value, areas));
    return { id, cells: Object.fromEntries(cells) };
  });
  const headerItems = Object.keys(formattedData[0]?.cells ?? {}).map((key) => ({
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

/** "behaviour_count" gives "Behaviour Count". */
function titleOf(key: string): string {
  return key
    .split('_')
    .map((part) => part.charAt(0).toUpperCase() + part.slice(1))
    .join(' ');
}

/** Equal rows keep their order, and turn round with the others. */
export function sortRows(rows: DashboardRow[], key: string, isDescending: boolean): DashboardRow[] {
  const compare = key === 'attendance' ? compareAttendance : compareValues;
  const sorted = [...rows].sort((a, b) => compare(a.cells[key]?.value, b.cells[key]?.value));
  return isDescending ? sorted.reverse() : sorted;
}

/** Shares such as "93.5%" by their numbers. */
function compareAttendance(a: unknown, b: unknown): number {
  if (typeof a !== 'string' || typeof b !== 'string') return 0;
  const [first, second] = [parseFloat(a), parseFloat(b)];
  return Number.isNaN(first) || Number.isNaN(second) ? a.localeCompare(b) : first - second;
}

const KINDS = ['boolean', 'number', 'string'];

/** Yes and no, then numbers, then words, then what is missing. */
function compareValues(a: unknown, b: unknown): number {
  const [kindA, kindB] = [a, b].map((value) => (KINDS.indexOf(typeof value) + 4) % 4);
  if (kindA !== kindB) return kindA - kindB;
  const [first, second] = [a, b].map((value) => (typeof value === 'string' ? value.toLowerCase() : (value as number)));
  return Number(first > second) - Number(first < second);
}
