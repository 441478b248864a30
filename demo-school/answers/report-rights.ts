/*
 * Decides which analytics reports an account may open and which filters and groupings it gets on
 * them. The lists are fixed, and reportsOf picks one by the account's rights or username.
 * checkReport consults the same choice, so what is offered and what is allowed cannot drift apart.
 */
import type { EnabledAnalyticsReport } from '../../src/app/core/session/login-context.ts';
import type { Account } from '../accounts.ts';
import { Refusal } from './answer.ts';

const student_filter = [
  'pp',
  'eal',
  'fsm',
  'in_care',
  'has_medical_condition',
  'sen',
  'boarder',
  'gender',
  'form_group_ids',
  'year_group_ids',
  'house_group_ids',
  'ethnicity_ids',
];
const group_by = ['month', 'week', 'year_group', 'form_group', 'gender', 'sen'];

/**
 * The first four have no options, so checkReport refuses them with any grouping. The achievement
 * and behaviour reports add two filters on employees to the common ones.
 */
const allReports: EnabledAnalyticsReport[] = [
  { id: 'homeworkoverview' },
  { id: 'documentaccessreport' },
  { id: 'employeecalloutoverview' },
  { id: 'clubattendanceoverview' },
  ...['achievementoverview', 'behaviouroverview'].map((id) => ({
    id,
    options: { student_filter: [...student_filter, 'recorded_by_employee_ids', 'involved_employee_ids'], group_by },
  })),
  { id: 'attendancestatutoryoverview', options: { student_filter, group_by } },
];

const fewReports: EnabledAnalyticsReport[] = ['attendancestatutoryoverview', 'behaviouroverview'].map((id) => ({
  id,
  options: { student_filter: ['gender', 'form_group_ids'], group_by: ['week', 'form_group'] },
}));

/** The reports that somebody may open, with the filters and groups allowed on each. */
export function reportsOf({ rights, username }: Account): EnabledAnalyticsReport[] {
  // Full rights are looked at first, so they count whatever the username is.
  if (rights === 'all') return allReports;
  return username === 'headofyear' ? fewReports : [];
}

/** Refuses a report, or a grouping of it, that is not the user's. */
export function checkReport(account: Account, id: string, groupBy: string[] = []): void {
  const report = reportsOf(account).find((enabled) => enabled.id === id);
  // An empty list of groupings passes for any report the account has. For headofyear,
  // behaviouroverview by week passes, while by month is refused.
  if (!report || groupBy.some((name) => !report.options?.group_by?.includes(name))) {
    throw new Refusal('You may not open this report.');
  }
}
