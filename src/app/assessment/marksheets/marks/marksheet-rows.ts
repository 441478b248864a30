import { sameId } from '../../../core/utilities/same-id';
import { readValue } from './mark-rules';
import {
  Grade,
  Id,
  MarksheetCell,
  MarksheetColumn,
  MarksheetData,
  MarksheetLearner,
  MarksheetRow,
} from './marksheet-records';

const COLOUR = /^#[\da-f]{6}$/i;

function isDarkColor(colour: string): boolean {
  const digits = colour.replace(/^#/, '');
  const [red, green, blue] = [0, 2, 4].map((at) => parseInt(digits.slice(at, at + 2), 16));
  return 0.299 * red + 0.587 * green + 0.114 * blue < 128;
}

function getGradeset(id: Id | null | undefined, gradesets: MarksheetData['gradesets']): Grade[] {
  return gradesets?.find((gradeset) => sameId(gradeset.id, id))?.grades ?? [];
}

/** One cell without a value for each column. */
export function emptyCells({ columns, gradesets }: MarksheetData): MarksheetCell[] {
  return columns.map((column) => ({
    ...column,
    column_id: column.id,
    value: null,
    stored: null,
    replaced: [],
    gradeset: column.type === 'G' ? getGradeset(column.gradeset_id, gradesets) : undefined,
  }));
}

export function getLearnersWithConvertedColValues(
  learners: MarksheetLearner[],
  columns: MarksheetColumn[],
): MarksheetLearner[] {
  const columnsById = new Map(columns.map((column) => [String(column.id), column]));
  for (const entry of learners.flatMap(({ column_values }) => column_values ?? [])) {
    const column = columnsById.get(String(entry.column_id));
    if (column) entry.value = readValue(entry.value, column);
  }
  return learners;
}

/** The learners, each with one cell for each column. */
export function generateMarksheets(marksheet: MarksheetData): MarksheetRow[] {
  const empty = emptyCells(marksheet);
  return marksheet.learners.map((learner) => {
    const values = new Map(learner.column_values?.map((entry) => [String(entry.column_id), entry]));
    const column_values = empty.map((column) => {
      const { value = null, formula_colour: given } = values.get(String(column.id)) ?? {};
      const formula_colour = given && COLOUR.test(given) ? given : undefined;
      const formula_text_colour = formula_colour && isDarkColor(formula_colour) ? '#ffffff' : undefined;
      return { ...column, value, stored: value, replaced: [], formula_colour, formula_text_colour };
    });
    return { ...learner, column_values };
  });
}
