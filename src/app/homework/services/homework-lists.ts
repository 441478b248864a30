import { formats } from '../../ui/dates/date-formats';
import { dayjs, formatDate, readAnyDate } from '../../ui/dates/dates';
import { compareDates } from '../../ui/tables/comparators';
import { SortDirection, sortRows } from '../../ui/tables/sort-rows';
import { AnyHomeworkItem, HomeworkItem, HomeworkLists } from './homework-records';

const homeworkConstants = {
  /** Homework sources whose list records lack the details. */
  MISSED_HOMEWORK_DETAILS_VALUE: ['Quorvel', 'MicrosoftTeams'],
} as const;

/** The colour of a row, the same on every screen. */
export function homeworkStatus(item: AnyHomeworkItem): 'green' | 'red' | 'orange' | false {
  if (item.completed || item.icon === 'tick') return 'green';
  const days = daysLeft(item);
  if (days === 0) return 'red';
  return days === 1 && 'orange';
}

/** Servers write "today" and "tomorrow" in the user's language; then the date tells. */
function daysLeft({ due_text, due_date }: AnyHomeworkItem): number | undefined {
  const said = ['today', 'tomorrow'].indexOf(due_text ?? '');
  return said < 0 ? readAnyDate(due_date)?.startOf('day').diff(dayjs().startOf('day'), 'day') : said;
}

/** The server has more about it than its list tells. */
export function hasDetails({ source }: AnyHomeworkItem): boolean {
  return homeworkConstants.MISSED_HOMEWORK_DETAILS_VALUE.some((known) => known === source);
}

/** What is due next comes first, and of the past what was due last; release times are written as they are shown. */
export function prepareLists(lists: HomeworkLists | null | undefined): HomeworkLists {
  return { ...lists, current: prepareList(lists?.current, 'asc'), past: prepareList(lists?.past, 'desc') };
}

export function getStudentsIdsFromHomework(list: HomeworkItem[] | null | undefined): string[] {
  return [...new Set(list?.flatMap(({ learners }) => learners?.map(({ id }) => String(id)) ?? []))];
}

function prepareList(list: HomeworkItem[] | null | undefined, direction: SortDirection): HomeworkItem[] {
  const items = (list ?? []).map((item) => ({
    ...item,
    available_date: formatDate(item.available_date, formats.defaultDateTime) || item.available_date,
  }));
  return sortRows(items, [{ value: ({ due_date }) => due_date, compare: compareDates }], direction);
}
