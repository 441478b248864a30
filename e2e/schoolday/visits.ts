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

/** In a narrow window these pages go home. */
const atDesk =
  (tab: string): Visits[string] =>
  () => [
    {
      open: async (page, settle) => {
        // The client learns its new size a frame later.
        await page.setViewportSize({ width: 1280, height: 800 }).then(settle);
        await page.goto(`/#!/absence-management/${tab}`);
      },
    },
  ];

export const visits: Visits = {
  'absence-management.absences': atDesk('absences'),
  'absence-management.registers': atDesk('registers'),
  'attendance.list': forFamilies(
    tabs('lesson-academic-year', 'statutory-month', 'statutory-academic-year', 'attendance-today'),
  ),
  'exams.list': forFamilies(tabs('timetable', 'entries', 'results')),
};
