import { LearnerBehaviourData } from '../services/behaviour-records';

/** A column of the detentions, the report cards or the initiatives. */
export interface EntryColumn {
  field: string;
  /** Translation keys: over the column, and before the value on a phone where that differs. */
  title: string;
  label?: string;
  isDate?: boolean;
  /** What a phone makes of an entry without this value: it leaves the line out, or shows a dash. */
  ifMissing?: 'omit' | 'dash';
}

export interface SummaryTab {
  key: string;
  name: string;
  dataKey: keyof LearnerBehaviourData;
  /** For the lists that are plain tables. */
  table?: { columns: EntryColumn[]; emptyText: string };
}

const text = (key: string) => `ACHIEVEMENT_BEHAVIOUR.${key}`;

const detentionColumns: EntryColumn[] = [
  { field: 'date', title: 'DATE_TIMING.DATE', isDate: true },
  { field: 'description', title: text('TYPE'), label: 'DETENTION.DESCRIPTION', ifMissing: 'omit' },
  { field: 'location', title: text('LOCATION'), label: 'DETENTION.LOCATION', ifMissing: 'omit' },
  {
    field: 'start_time',
    title: 'DATE_TIMING.START_TIME',
    label: 'DATE_TIMING.START_TIME_CAPITALISE',
    ifMissing: 'omit',
  },
  { field: 'end_time', title: 'DATE_TIMING.END_TIME', label: 'DATE_TIMING.END_TIME_CAPITALISE', ifMissing: 'omit' },
  { field: 'attended', title: text('ATTENDED'), label: 'DETENTION.ATTENDED', ifMissing: 'omit' },
];

const reportCardColumns: EntryColumn[] = [
  { field: 'start_date', title: 'DATE_TIMING.START_DATE', label: 'DATE_TIMING.START_DATE_CAPITALISE', isDate: true },
  { field: 'end_date', title: 'DATE_TIMING.END_DATE', label: 'DATE_TIMING.END_DATE_CAPITALISE', isDate: true },
  { field: 'type', title: text('BEHAVIOUR_TYPE') },
  { field: 'comments', title: 'COMMENT_BANK.COMMENT', label: text('COMMENT'), ifMissing: 'omit' },
];

const initiativeColumns: EntryColumn[] = [
  { field: 'date', title: text('DATE'), isDate: true, ifMissing: 'dash' },
  { field: 'description', title: text('DESCRIPTION'), label: 'DETENTION.DESCRIPTION', ifMissing: 'dash' },
  { field: 'time', title: text('TIME'), ifMissing: 'dash' },
  { field: 'comments', title: text('COMMENTS'), ifMissing: 'dash' },
];

const tabs: SummaryTab[] = [
  { key: 'behaviour-records', name: text('BEHAVIOUR_RECORDS'), dataKey: 'behaviour' },
  { key: 'lesson-behaviour', name: text('LESSON_BEHAVIOUR'), dataKey: 'b4l' },
  {
    key: 'detentions',
    name: 'DETENTION.DETENTIONS',
    dataKey: 'detentions',
    table: { columns: detentionColumns, emptyText: text('NO_DETENTIONS_FOUND') },
  },
  {
    key: 'report-cards',
    name: 'REPORT_CARD.REPORT_CARDS',
    dataKey: 'report_cards',
    table: { columns: reportCardColumns, emptyText: 'REPORT_CARD.NO_REPORT_CARDS_FOUND' },
  },
  {
    key: 'behaviour-initiatives',
    name: text('INITIATIVES'),
    dataKey: 'initiatives',
    table: { columns: initiativeColumns, emptyText: text('NO_INITIATIVES_FOUND') },
  },
];

/** A tab for each list that the school sends, also for an empty one. */
export function tabsOf(data: LearnerBehaviourData): SummaryTab[] {
  return tabs.filter(({ dataKey }) => data[dataKey]);
}
