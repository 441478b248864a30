import type { ChartData } from 'chart.js';
import { joinName } from '../../../core/utilities/join-name';
import { EmployeeRecord } from '../../../people/services/teachers-service';

const homeworkOverviewConstants = {
  HOMEWORK_OVERVIEW_YEARS_STATE: 1,
  HOMEWORK_OVERVIEW_SUBJECT_STATE: 2,
  HOMEWORK_OVERVIEW_GROUP_STATE: 3,
  /** The entry for homework without a year of its own. */
  HOMEWORK_OVERVIEW_UNKNOWN_YEAR_ID: '-1',
} as const;

export const {
  HOMEWORK_OVERVIEW_YEARS_STATE: YEARS,
  HOMEWORK_OVERVIEW_SUBJECT_STATE: SUBJECT,
  HOMEWORK_OVERVIEW_GROUP_STATE: GROUP,
} = homeworkOverviewConstants;

interface Named {
  id: string | number;
  name?: string | null;
}

export interface HomeworkOverviewSubject extends Named {
  count: number;
}

export interface HomeworkOverviewYear extends Named {
  subjects?: HomeworkOverviewSubject[] | null;
}

export interface HomeworkOverviewGroup extends Named {
  main_class_teacher_name?: string | null;
  count: number;
}

export interface HomeworkOverviewRow {
  activity?: string;
  due_date?: string;
  duration?: number | string | null;
  owner_id?: string | number | null;
  ownerName?: string;
}

/** How far the user has gone down into the figures. */
export interface Choices {
  year?: HomeworkOverviewYear;
  subject?: HomeworkOverviewSubject;
  group?: HomeworkOverviewGroup;
}

/** What is shown, with the level that it belongs to. */
export type HomeworkAnalytics =
  | { level: typeof YEARS; years: (HomeworkOverviewYear & { chartData: ChartData })[] }
  | { level: typeof SUBJECT; groups: HomeworkOverviewGroup[]; chartData: ChartData }
  | { level: typeof GROUP; rows: HomeworkOverviewRow[] };

/** Homework of no known year has no groups to choose from. */
const hasGroups = ({ id }: HomeworkOverviewYear) =>
  String(id) !== homeworkOverviewConstants.HOMEWORK_OVERVIEW_UNKNOWN_YEAR_ID;

/** The kind of answer that the server gives to these choices. */
export function levelOf({ year, group }: Choices): HomeworkAnalytics['level'] {
  if (!year) return YEARS;
  return group || !hasGroups(year) ? GROUP : SUBJECT;
}

/** The choices that are left one level above the one shown. */
export function above(level: HomeworkAnalytics['level'], { year, subject }: Choices): Choices {
  return level === GROUP && year && hasGroups(year) ? { year, subject } : {};
}

export function paramsOf({ year, subject, group }: Choices): Record<string, string | number> {
  return {
    ...(year && { year_id: year.id }),
    ...(subject && { subject_id: subject.id }),
    ...(group && { teaching_group_id: group.id }),
  };
}

export function yearsLevel(years: HomeworkOverviewYear[]): HomeworkAnalytics {
  const chartOf = (year: HomeworkOverviewYear) => barsOf(year.subjects ?? [], ({ name }) => name ?? '');
  return { level: YEARS, years: years.map((year) => ({ ...year, chartData: chartOf(year) })) };
}

/** A label that is a list is drawn in lines: the group, and its teacher below. */
export function subjectLevel(groups: HomeworkOverviewGroup[]): HomeworkAnalytics {
  const chartData = barsOf(groups, (group) => [group.name, group.main_class_teacher_name].filter(Boolean));
  return { level: SUBJECT, groups, chartData };
}

export function groupLevel(rows: HomeworkOverviewRow[], employees: EmployeeRecord[]): HomeworkAnalytics {
  const names = new Map(employees.map((one) => [String(one.id), [one.title, joinName(one)].filter(Boolean).join(' ')]));
  return { level: GROUP, rows: rows.map((row) => ({ ...row, ownerName: names.get(String(row.owner_id)) })) };
}

function barsOf<T extends { count: number }>(entries: T[], labelOf: (entry: T) => unknown): ChartData {
  return { labels: entries.map(labelOf), datasets: [{ data: entries.map(({ count }) => count) }] };
}
