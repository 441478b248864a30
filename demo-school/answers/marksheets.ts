/*
 * Lists, opens, exports and fills in the marksheets of a school. A sheet is made up on first
 * opening by ofClass or large, both through begun and valueOf, and then kept under its id, so that
 * MarksheetWrite changes the same rows that a later read or export shows. Columns only describe;
 * the values sit in one map per learner, keyed by column id. Cells that nobody has filled have no
 * entry in that map.
 */
import type { Random } from '../random.ts';
import { ownRecords } from '../records.ts';
import { findById, fullName, type Learner, type School } from '../school.ts';
import { Refusal, textOf, type Area } from './answer.ts';

/** The id of a marksheet of 200 learners by 30 columns, which is in nobody's list. */
export const LARGE_MARKSHEET = '9000';

interface Column {
  id: number;
  heading: string;
  type: string;
  is_editable: boolean;
  /**
   * Filled for every learner from the start, even when teachers may edit it.
   */
  is_fixed?: boolean;
  /**
   * Counts from 1 and is used as a position in GRADESETS, as well as being sent with the column.
   */
  gradeset_id?: number;
  min_value?: number;
  max_value?: number;
}

interface Marksheet {
  name: string;
  is_complete: boolean;
  columns: Column[];
  /** Each learner's values by column id. */
  rows: { learner: Learner; values: Map<number, string> }[];
}

/**
 * The ids must run from 1 in list order, because valueOf takes the entry at gradeset_id - 1.
 */
const GRADESETS = [
  { id: 1, grades: ['A*', 'A', 'B', 'C', 'D', 'E'].map((value) => ({ value })) },
  { id: 2, grades: ['Excellent', 'Good', 'Mixed', 'Low'].map((value) => ({ value })) },
];

/**
 * Grades without an entry, such as C, are sent without a colour.
 */
const GRADE_COLOURS: Record<string, string> = { 'A*': '#1b6845', A: '#bfe5cd', B: '#dff1e6', D: '#ffedc9' };

/**
 * The Grade column has to keep id 2, the one that Quorvel.Marksheet gives colours to.
 */
const COLUMNS: Column[] = [
  { id: 1, heading: 'Target', type: 'G', is_editable: true, is_fixed: true, gradeset_id: 1 },
  { id: 2, heading: 'Grade', type: 'G', is_editable: true, gradeset_id: 1 },
  { id: 3, heading: 'Effort', type: 'G', is_editable: true, gradeset_id: 2 },
  { id: 4, heading: 'Test (of 60)', type: 'I', is_editable: true, min_value: 0, max_value: 60 },
  { id: 5, heading: 'Project (of 10)', type: 'D', is_editable: true, min_value: 0, max_value: 10 },
  { id: 6, heading: 'Homework done', type: 'A', is_editable: true },
  { id: 7, heading: 'Quiz average', type: 'F', is_editable: true },
  { id: 8, heading: 'Reading age', type: 'R', is_editable: true },
  { id: 9, heading: 'Report comment', type: 'C', is_editable: true },
  { id: 10, heading: 'Baseline', type: 'I', is_editable: false },
  { id: 11, heading: 'Baseline taken', type: 'D', is_editable: false, is_fixed: true },
];

/** The marksheets that were opened, by id; each class has one, under the class's id. */
const opened = ownRecords('marksheets', (_school, random) => ({ random, sheets: new Map<string, Marksheet>() }));

/** What teachers enter at report time. */
export const marksheets: Area = {
  answers: {
    'Quorvel.Marksheets': ({ employee_id }, school) => {
      const classes = school.classes.filter(({ teacherId }) => teacherId === textOf(employee_id));
      // The demo has one file for all marksheets, so it lists one.
      const listed = school.address ? classes : classes.slice(0, 1);
      return { marksheets: listed.map(({ id, name }) => ({ id: Number(id), name: nameOf(name) })) };
    },
    'Quorvel.Marksheet': ({ marksheet_id, export_as }, school) => {
      const sheet = marksheetOf(marksheet_id, school);
      // An export puts one string where the sheet would be; any format asked for other than 'tsv'
      // is separated by commas.
      if (export_as) return { marksheet: exported(sheet, export_as === 'tsv' ? '\t' : ',') };
      const { rows, ...head } = sheet;
      const learners = rows.map(({ learner: { id, forename, surname, gender, houseId, formId }, values }) => ({
        id,
        forename,
        surname,
        gender,
        community_group_id: houseId,
        form_group_id: formId,
        column_values: [...values].map(([column_id, value]) => ({
          column_id,
          value,
          formula_colour: column_id === 2 ? GRADE_COLOURS[value] : undefined,
        })),
      }));
      return { marksheet: { ...head, gradesets: GRADESETS, learners } };
    },
    'Quorvel.MarksheetWrite': ({ marksheet_id, learners, is_completed }, school) => {
      const sheet = marksheetOf(marksheet_id, school);
      for (const { id, column_values } of learners as { id: unknown; column_values: Record<string, unknown>[] }[]) {
        const row = sheet.rows.find(({ learner }) => learner.id === textOf(id));
        if (!row) throw new Refusal('This learner is not on the marksheet.');
        // The map's keys are numbers, so an id that comes as text would miss its column without
        // Number. Columns that the call leaves out keep their values.
        for (const { column_id, value } of column_values) row.values.set(Number(column_id), textOf(value));
      }
      sheet.is_complete = !!is_completed;
      return {};
    },
  },
  alwaysSent: ['marksheet', 'learners', 'type'],
  files: ({ classes, employees }) => {
    const employee_id = employees[0].id;
    // The first employee has to teach a class, or reading the id fails here.
    const marksheet_id = classes.find(({ teacherId }) => teacherId === employee_id)!.id;
    return [
      { method: 'Quorvel.Marksheets', params: { employee_id } },
      { method: 'Quorvel.Marksheet', params: { marksheet_id } },
      { method: 'Quorvel.MarksheetWrite', params: { marksheet_id, learners: [] } },
    ];
  },
};

const nameOf = (className: string) => `${className} autumn report`;

function marksheetOf(marksheetId: unknown, school: School): Marksheet {
  const id = textOf(marksheetId);
  const { random, sheets } = opened(school);
  // A refusal in ofClass comes before the set, so an unknown id leaves nothing behind in the map.
  if (!sheets.has(id)) sheets.set(id, id === LARGE_MARKSHEET ? large(school, random) : ofClass(id, school, random));
  return sheets.get(id)!;
}

function ofClass(id: string, school: School, random: Random): Marksheet {
  const group = findById(school.classes, id);
  if (!group) throw new Refusal('This marksheet is no longer there.');
  const learners = group.learnerIds.map((learnerId) => findById(school.learners, learnerId)!);
  return begun(nameOf(group.name), COLUMNS, learners, random);
}

function large(school: School, random: Random): Marksheet {
  const columns = Array.from({ length: 30 }, (_, index) => {
    // The eleven columns repeat until there are thirty, with new ids and a running number: index
    // 12 takes Grade again, as id 13 and 'Grade 2'.
    const column = COLUMNS[index % COLUMNS.length];
    return { ...column, id: index + 1, heading: `${column.heading} ${Math.floor(index / COLUMNS.length) + 1}` };
  });
  return begun('Whole-school review', columns, school.learners.slice(0, 200), random);
}

/** The school has filled its own columns, and the teacher has got as far as the fourth learner. */
function begun(name: string, columns: Column[], learners: Learner[], random: Random): Marksheet {
  const rows = learners.map((learner, place) => {
    // On a class's sheet, learners from the fifth on get values for Target, Baseline and Baseline
    // taken only.
    const filled = columns.filter(({ is_editable, is_fixed }) => place < 4 || is_fixed || !is_editable);
    return { learner, values: new Map(filled.map((column) => [column.id, valueOf(column, learner, random)])) };
  });
  return { name, is_complete: false, columns, rows };
}

function valueOf({ type, is_fixed, gradeset_id, max_value }: Column, { forename }: Learner, random: Random): string {
  switch (type) {
    case 'G':
      // Only the upper grades are drawn: A* to C from the first set, Excellent to Mixed from the
      // second.
      return random.pick(GRADESETS[gradeset_id! - 1].grades.slice(0, gradeset_id === 1 ? 4 : 3)).value;
    case 'I':
      return String(max_value ? random.between(28, max_value) : random.between(88, 121));
    case 'D':
      // Type D covers two kinds of value: a date in a fixed column, else a mark in half points, so
      // that a draw of 15 gives 7.5.
      return is_fixed ? `${random.between(14, 18)}/09/2026 00:00:00` : String(random.between(10, 19) / 2);
    case 'A':
      return String(random.between(5, 8));
    case 'F':
      return String(random.between(55, 95) / 10);
    case 'R':
      return `${random.between(11, 14)}/${random.between(0, 11)}`;
    default:
      return `${forename} ${random.pick(['listens well and asks good questions.', 'has made a confident start.'])}`;
  }
}

function exported({ columns, rows }: Marksheet, separator: string): string {
  // A missing value becomes an empty cell, which keeps the later ones under their headings.
  const lines = [
    ['Learner', ...columns.map(({ heading }) => heading)],
    ...rows.map(({ learner, values }) => [fullName(learner), ...columns.map(({ id }) => values.get(id) ?? '')]),
  ];
  // Both formats share one rule: a cell with a comma, tab, newline or quote is wrapped in quotes
  // and its own quotes are doubled, so that 5" becomes "5""".
  const quoted = (text: string) => (/[",\t\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text);
  return lines.map((line) => line.map(quoted).join(separator)).join('\r\n');
}
