import type { MessageParams } from '../../../core/i18n/message-format-interpolation';
import { readDate } from '../../../ui/dates/dates';
import { ColumnType, MarkValue, MarksView, MarksheetCell, MarksheetColumn } from './marksheet-records';

const MAX_LENGTH = 1000;

const regExps = {
  float: /^-?[0-9]+(\.[0-9]+)?$/,
  integer: /^-?[0-9]+$/,
  age: /^-?([0-9]|[1-9][0-9])\/([0-9]|1[011])$/,
};

const PATTERNS: Partial<Record<ColumnType, RegExp>> = {
  I: regExps.integer,
  A: regExps.integer,
  F: regExps.float,
  D: regExps.float,
  R: regExps.age,
};

export type FieldKind = 'text' | 'number' | 'area';

const FIELDS: Record<MarksView, Partial<Record<ColumnType, FieldKind>>> = {
  grid: { G: 'text', R: 'text', I: 'number', D: 'number', A: 'area', F: 'area', C: 'area' },
  learner: { G: 'text', R: 'text', I: 'number', D: 'number', A: 'number', F: 'number', C: 'area' },
};

export const isBlank = (value: MarkValue | undefined) => value == null || value === '';

export const isSame = (one: MarkValue, other: MarkValue) => `${one ?? ''}` === `${other ?? ''}`;

/** The same to a school that trims texts and writes 7.50 as 7.5. */
export const isAlike = (one: MarkValue, other: MarkValue) => plainOf(one) === plainOf(other);

export const holdsDates = ({ type, is_fixed }: MarksheetColumn) => type === 'D' && !!is_fixed;

export const holdsNumbers = (column: MarksheetColumn) =>
  ['I', 'A', 'F', 'D'].includes(column.type) && !holdsDates(column);

/** A text such as "Abs", where a number was expected. */
export const isNoNumber = (value: MarkValue) => !isBlank(value) && Number.isNaN(Number(value) + parseFloat(`${value}`));

function plainOf(value: MarkValue): string {
  const text = `${value ?? ''}`.trim().replace(/\s+/g, ' ');
  return isBlank(text) || isNoNumber(text) ? text : `${Number(text)}`;
}

/** The field in which a column's values are entered; none if they are only shown. */
export function fieldOf(column: MarksheetColumn, view: MarksView): FieldKind | null {
  const isClosedGrade = column.type === 'G' && (column.is_fixed || !column.gradeset_id);
  return !column.is_editable || holdsDates(column) || isClosedGrade ? null : (FIELDS[view][column.type] ?? null);
}

/** A value of the server by its column's type. What does not fit the type stays as it came. */
export function readValue(value: MarkValue, column: MarksheetColumn): MarkValue {
  if (!value) return value;
  if (holdsDates(column)) return readDate(`${value}`, 'DD/MM/YYYY HH:mm:ss')?.format('DD/MM/YYYY') ?? value;
  if (!holdsNumbers(column) || isNoNumber(value)) return value;
  return PATTERNS[column.type] === regExps.integer ? Math.trunc(Number(value)) : Number(value);
}

/** What a field's text stands for: a number field gives a number if it can, and the grid spells a grade as its set does. */
export function readTyped(typed: string, cell: MarksheetCell, view: MarksView): MarkValue {
  if (cell.type === 'C') return typed;
  const text = typed.trim();
  if (fieldOf(cell, view) === 'number') {
    if (!text) return view === 'grid' ? '' : null;
    return PATTERNS[cell.type]!.test(text) ? Number(text) : text;
  }
  if (view === 'learner' || isGrade(text, cell)) return text;
  return cell.gradeset?.find(({ value }) => `${value}`.toLowerCase() === text.toLowerCase())?.value ?? text;
}

export function isGrade(value: MarkValue, { gradeset }: MarksheetCell): boolean {
  return !!gradeset?.some((grade) => `${grade.value}` === `${value}`);
}

export function isColumnValueInvalid(cell: MarksheetCell): boolean {
  return !!cell.gradeset && !isBlank(cell.value) && !isGrade(cell.value, cell);
}

/** The least and the greatest number that a column takes. */
export function boundsOf({ type, min_value, max_value }: MarksheetColumn): { min?: number; max?: number } {
  const bound = (value: MarkValue = null) => (isBlank(value) || isNoNumber(value) ? undefined : Number(value));
  return type === 'I' || type === 'D' ? { min: bound(min_value), max: bound(max_value) } : {};
}

/** What a column's numbers may be, in signs that every language reads; empty without bounds. */
export function boundsText(column: MarksheetColumn): string {
  const { min, max } = boundsOf(column);
  if (min === undefined) return max === undefined ? '' : `≤ ${max}`;
  return max === undefined ? `≥ ${min}` : `${min} – ${max}`;
}

/** What is told of a wrong value: a translation key with its parameters, or the bounds that it breaks. */
export function mistakeOf(cell: MarksheetCell): { text: string; params?: MessageParams } {
  const value = `${cell.value}`;
  if (value.length > MAX_LENGTH) {
    return { text: 'COMMUNICATOR.CHARACTERS_USED', params: { COUNT: value.length, LIMIT: MAX_LENGTH } };
  }
  const pattern = PATTERNS[cell.type];
  if (pattern?.test(value)) return { text: boundsText(cell) };
  if (pattern === regExps.integer) return { text: 'MARKSHEET.WHOLE_NUMBERS' };
  if (pattern === regExps.float) return { text: 'MARKSHEET.NUMBERS' };
  return { text: pattern === regExps.age ? 'MARKSHEET.AGE' : 'MARKSHEET.CHECK_VALUE' };
}

export function isValidValue(value: MarkValue, cell: MarksheetCell, view: MarksView): boolean {
  if (isBlank(value)) return true;
  const text = `${value}`;
  if (view === 'grid' && text.length > MAX_LENGTH) return false;
  if (cell.type === 'G') return isGrade(value, cell);
  const { min, max } = boundsOf(cell);
  return PATTERNS[cell.type]?.test(text) !== false && !(Number(text) < min!) && !(Number(text) > max!);
}

/** Whether a field holds up the save. What the school itself has in it does not, however odd it is. */
export function isWrong(cell: MarksheetCell, view: MarksView): boolean {
  return !isSame(cell.value, cell.stored) && !isValidValue(cell.value, cell, view);
}

/** A fill takes empty cells and those it has filled before. A 0 is a mark. */
export function isFillable({ value, wasFloodFilled }: MarksheetCell): boolean {
  return !!wasFloodFilled || isBlank(value);
}
