/*
 * Times the drawing that follows a click on a column head, in two tables of 300 rows each. For
 * each table the scenario hands the server a prepared answer, sets the page's filters and lets
 * `sorts` press Update, wait for the head and click it again and again. The order matters: the
 * answer has to be in place before Update asks for it. Both tables are measured in the same
 * window, one after the other.
 */
import type { Locator } from '@playwright/test';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const ROWS = 300;

/** Sorting the reports' tables: the attendance of 300 groups, and that of 300 learners at twelve clubs. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: ROWS });
  const answer = (method: string, result: object) =>
    server.answer(`Quorvel.${method}`, { jsonrpc: '2.0', result: { success: true, ...result } });
  const page = await stage.arrive(server, 'employee', '/#!/analytics/attendancestatutoryoverview');
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const sorts = async (head: Locator) => {
    await button('Update').click();
    await head.waitFor();
    // The 800 ms of rest lie outside the result, because `timeOfClick` starts its own clock in the
    // page. Eight clicks are made and seven times come back.
    return rounds(7, () => page.waitForTimeout(800).then(() => timeOfClick(head)));
  };

  const grouped = Array.from({ length: ROWS }, (_, place) => {
    // 37 and 100 share no factor, so any 100 groups in a row have 100 different values in mixed
    // order: 0, 37, 74, 11 and so on. Group 1 has 37 absent of 500, thus 463 present and "92.6"
    // percent.
    const absent = (place * 37) % 100;
    const figures = { present: 500 - absent, absent, missing: 0, total_possible: 500 };
    return { label: `Group ${place}`, ...figures, present_percent: String(100 - absent / 5) };
  });
  answer('AttendanceStatutoryOverview', { grouped });
  await page.locator('b-select:has([name=groupBy])').click();
  await page.getByRole('option', { name: 'Week' }).click();
  await page.keyboard.press('Escape');
  const groupSorts = await sorts(button('Present'));

  const clubs = Array.from({ length: 12 }, (_, place) => ({ club_id: place, club_name: `Club ${place}` }));
  // Learner 1 lacks club 0, and learner 2 lacks clubs 0 and 1. Every third learner therefore has
  // no entry for Club 1, the column that is sorted below.
  const learners = server.school.learners.slice(0, ROWS).map(({ id }, place) => ({
    student_id: id,
    club_attendance: clubs.slice(place % 3).map(({ club_id }) => ({ club_id, attended: (place * 7 + club_id) % 20 })),
  }));
  answer('ClubAttendanceOverview', { clubs, learners });
  await page.evaluate(() => (location.hash = '!/analytics/clubattendanceoverview'));
  await page.locator('b-club-attendance-overview-filters').getByRole('combobox', { name: 'Learners' }).click();
  await page.getByRole('dialog').getByRole('listitem').first().getByRole('checkbox').check();
  await page.getByRole('dialog').getByText('Close', { exact: true }).click();
  const learnerSorts = await sorts(button('Club 1'));

  return [time('Sorting 300 groups', groupSorts, 50), time('Sorting 300 learners by a club', learnerSorts, 50)];
};
