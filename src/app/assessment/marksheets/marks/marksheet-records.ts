import { LearnerRecord } from '../../../people/services/learner-records';

/** A server may write an id as a number; it gets it back as it wrote it. */
export type Id = string | number;

export type MarkValue = string | number | null;

/** Grade, whole number (I and A), decimal number, date or number, age, comment. */
export type ColumnType = 'G' | 'I' | 'A' | 'F' | 'D' | 'R' | 'C';

/** All learners in one grid, or one learner at a time. */
export type MarksView = 'grid' | 'learner';

export interface Named {
  id: Id;
  name: string;
}

export interface Grade {
  value: string;
}

export interface MarksheetColumn {
  id: Id;
  heading: string;
  type: ColumnType;
  is_editable?: boolean;
  /** A D column holds dates; a G column can't be typed into. */
  is_fixed?: boolean;
  gradeset_id?: Id | null;
  min_value?: MarkValue;
  max_value?: MarkValue;
}

export interface ColumnValue {
  column_id: Id;
  value: MarkValue;
  formula_colour?: string | null;
}

export interface MarksheetLearner extends LearnerRecord {
  column_values?: ColumnValue[] | null;
  communityGroup?: string;
  formGroup?: string;
}

export interface MarksheetData {
  name: string;
  is_complete: boolean;
  columns: MarksheetColumn[];
  gradesets?: { id: Id; grades?: Grade[] | null }[] | null;
  learners: MarksheetLearner[];
}

/** What a field shows: a learner's value in a column, or a column's fill value. */
export interface MarksheetCell extends MarksheetColumn, ColumnValue {
  /** Of G columns only. */
  gradeset?: Grade[];
  formula_text_colour?: string;
  /** The next fill of the column may replace the value. */
  wasFloodFilled?: boolean;
  /** The value as the school last had it. */
  stored: MarkValue;
  /** What a save has replaced in the demo, whose one answer goes on to say so. */
  replaced: MarkValue[];
}

export interface MarksheetRow extends MarksheetLearner {
  column_values: MarksheetCell[];
}

/** A value made by a fill repeats its column in `id`. */
export interface SentValue {
  id?: Id;
  column_id: Id;
  value: MarkValue;
}

/** One learner's marks that wait to be sent. */
export interface MarksheetPendingEntry {
  id: Id;
  column_values: SentValue[];
}
