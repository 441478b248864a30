import type { Visits } from '../every-page/visits.ts';

const tabs =
  (...pages: string[]) =>
  () =>
    pages.map((page) => ({ params: { page } }));

/** Staff have these only within a learner's pages. */
const forFamilies =
  (visits: ReturnType<typeof tabs>): Visits[string] =>
  () =>
    visits().map((visit) => ({ ...visit, accounts: ['learner', 'parent'] }));

export const visits: Visits = {
  'attendance.list': forFamilies(
    tabs('lesson-academic-year', 'statutory-month', 'statutory-academic-year', 'attendance-today'),
  ),
  'exams.list': forFamilies(tabs('timetable', 'entries', 'results')),
};
