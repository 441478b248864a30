type Id = string | number;

export interface AssessmentCell {
  content?: string | null;
  visible?: boolean;
  /** Style declarations. */
  css?: unknown;
  /** On a row's first cell, these two tie the rows of sub-grids to it. */
  subjectid?: Id | null;
  label?: string | null;
}

export type AssessmentRow = AssessmentCell[];

interface Table {
  name: string;
  /** Markup, as is the footer. */
  header?: string | null;
  footer?: string | null;
  /** The first row holds the headings. */
  resultstable?: AssessmentRow[] | null;
}

export interface Subgrid extends Table {
  linkon: string;
}

export interface AssessmentGrid extends Table {
  applies_this_year?: boolean;
  applies_to_year_id?: Id | null;
  subgrids?: Subgrid[] | null;
}

/** A sub-grid with only the rows that belong to one row of its grid. */
export interface LinkedSubgrid extends Omit<Subgrid, 'resultstable'> {
  thead: AssessmentRow;
  tbody: { data: AssessmentRow }[];
}

export interface FormattedTables {
  thead: AssessmentRow;
  tbody: { data: AssessmentRow; subTables: LinkedSubgrid[]; showSubTables?: boolean }[];
}

/** A cell on a phone, with its column's heading. */
export type CardCell = AssessmentCell & { fullName?: string | null };

export interface YearGroup {
  id: Id;
  name: string;
}

/** The choice of the learner's present year; the others are names of year groups. */
export const CURRENT = 'current';

const LINKS = new Map<string, ('subjectid' | 'label')[]>([
  ['subject', ['subjectid']],
  ['label', ['label']],
  ['both', ['subjectid', 'label']],
]);

const rowsOf = ({ resultstable }: Pick<Table, 'resultstable'>) => (resultstable ?? []).map((row) => row ?? []);

export function getSelectOption(grids: AssessmentGrid[], years: YearGroup[]): string[] {
  const used = years.filter(({ id }) => grids.some((grid) => grid.applies_to_year_id === id));
  return [...(grids.some((grid) => grid.applies_this_year) ? [CURRENT] : []), ...used.map(({ name }) => name)];
}

export function findYear(name: string, years: YearGroup[]): YearGroup | undefined {
  const plain = (text: string) => `${text}`.replace('  ', ' ').toLowerCase();
  return years.findLast((year) => plain(year.name) === plain(name));
}

/** The grids of one year, which are its tabs. */
export function gridsOf(grids: AssessmentGrid[], year: string, years: YearGroup[]): AssessmentGrid[] {
  const group = findYear(year, years);
  const applies = (grid: AssessmentGrid) =>
    year === CURRENT ? grid.applies_this_year : group && grid.applies_to_year_id === group.id;
  return grids.filter(applies);
}

export function getFormattedTablesData(grid: AssessmentGrid): FormattedTables | null {
  const [thead, ...rows] = rowsOf(grid);
  if (!thead) return null;
  return { thead, tbody: rows.map((data) => ({ data, subTables: getFormattedSubTables(data, grid.subgrids ?? []) })) };
}

export function getFormattedSubTables([first]: AssessmentRow, subgrids: Subgrid[]): LinkedSubgrid[] {
  return subgrids.flatMap(({ resultstable, ...subgrid }) => {
    const [thead, ...rows] = rowsOf({ resultstable });
    const matches = ([cell]: AssessmentRow) =>
      LINKS.get(subgrid.linkon)?.every((key) => first?.[key] && cell?.[key] === first[key]);
    const tbody = rows.filter(matches).map((data) => ({ data }));
    return tbody.length ? [{ ...subgrid, thead, tbody }] : [];
  });
}

export function formatDataToMobileView(grid: AssessmentGrid): CardCell[][] {
  const [headings, ...rows] = rowsOf(grid);
  return rows.map((row) => row.map((cell, position) => ({ ...cell, fullName: headings[position]?.content })));
}

/** A cell's styles by property; a declaration without a colon is left out. Only the text's first blank is dropped. */
export function parseStyles({ css }: AssessmentCell): Record<string, string> {
  if (typeof css !== 'string') return {};
  const declarations = css.replace(' ', '').split(';');
  const pairs = declarations.map((declaration) => declaration.split(':', 2).map((part) => part.trim()));
  return Object.fromEntries(pairs.filter(([name, value]) => name && value));
}
