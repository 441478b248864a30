/*
 * Times four everyday acts: changing the day with seven timetables open, sorting absences,
 * changing the month of attendance, and sending a large file. The first three share an employee's
 * window, and prepared answers are set before the page that asks for them is opened. The upload
 * runs in a parent's window of its own and is judged by its longest stall instead of by a click.
 */
import type { Page } from '@playwright/test';
import { fullName } from '../../../demo-school/school.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const ABSENCES = 300;
const EXCEPTIONS = 60;

const reply = (result: object) => ({ jsonrpc: '2.0', id: '1', result: { success: true, ...result } });

/**
 * The days run from 10 to 29, so they need no padding, and each comes three times among 60
 * exceptions. With `absent` 3, index 25 becomes "Reason 28" on the 15th, in the afternoon.
 */
const monthOf = (month: string, absent: number) => ({
  month: `${month}-01`,
  values: { Present: 40, Absent: absent },
  exceptions: Array.from({ length: EXCEPTIONS }, (_, index) => ({
    description: `Reason ${absent + index}`,
    date: `${month}-${10 + (index % 20)}`,
    type: 'Authorised',
    period: index % 2 ? 'PM' : 'AM',
  })),
});

/** The longest task, in milliseconds, between Send and the thanks. */
async function stallsOfUpload(page: Page): Promise<number> {
  await page.getByRole('combobox', { name: 'From', exact: true }).click();
  await page.getByRole('button', { name: 'All day' }).click();
  await page.getByLabel('Reason for absence').fill('A high temperature');
  const file = { name: 'letter.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(10_000_000) };
  await page.locator('input[type=file]').setInputFiles(file);
  // Watching starts after the file is chosen and before Send, so that only the sending counts. The
  // browser reports tasks of more than 50 ms as long; the 0 in the list makes the result 0 when
  // there are none. The closing `null` gives the script a plain value to return.
  await page.evaluate(`window.stalls = [0];
    new PerformanceObserver((tasks) => stalls.push(...tasks.getEntries().map((task) => task.duration)))
      .observe({ type: 'longtask' }), null`);
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  await page.getByText('absence is reported').waitFor();
  return page.evaluate('Math.max(...stalls)');
}

/** Another day of seven timetables, sorting a bad day's absences, and another month of attendance. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: 2000 });
  const { employees, learners } = server.school;
  const page = await stage.arrive(server, 'employee', '/#!/timetable/list');
  const press = (name: string) => timeOfClick(page.getByRole('button', { name, exact: true }));

  // Six people are picked, and the wait after the loop asks for a seventh line in the first cell.
  // Until that line is there, the timetables have not all arrived.
  for (const name of employees.slice(1, 7).map(fullName)) {
    await page.locator('pr-switch').getByRole('button').first().click();
    await page.getByRole('option').first().waitFor();
    await page.keyboard.type(name);
    await page.getByRole('option', { name }).first().click();
  }
  await page.locator('t-timetable td').first().locator('.line').nth(6).waitFor();
  // Neighbouring rounds press different days, so each click has something to change.
  const days = await rounds(9, (round) => press(['Tuesday', 'Thursday', 'Friday'][round % 3]));

  const reached = { marks: { am: 'N' }, email: { available: true }, sms: { available: true }, log: [] };
  const absences = learners.slice(0, ABSENCES).map(({ id }) => ({ learner_id: id, ...reached }));
  server.answer('Quorvel.AbsenceManagement', reply({ absences }));
  await page.goto('/#!/absence-management/absences');
  // The pause lets the previous sort settle and is not part of the time.
  const sorts = await rounds(9, async () => {
    await page.waitForTimeout(1000);
    return press('Learner');
  });

  server.answer(
    'Quorvel.Attendance',
    reply({ show_statutory: true, statutory: [monthOf('2026-11', 3), monthOf('2026-10', 9)] }),
  );
  await page.goto(`/#!/student/${learners[0].id}/attendance/list`);
  // Round 0 takes the second option, round 1 the first, and so on: no two rounds in a row choose
  // the same month. Opening the list is not timed, only the choice.
  const months = await rounds(9, async (round) => {
    await page.locator('statutory-attendance b-select').click();
    await page.waitForTimeout(1000);
    return timeOfClick(page.getByRole('option').nth((round + 1) % 2));
  });

  // The upload is measured once, without a warming round, which is why its figure gets a list of
  // one.
  const upload = await stallsOfUpload(await stage.arrive(server, 'parent', '/#!/absence-reporting'));

  return [
    time('Another day with seven timetables', days, 50),
    time(`Sorting ${ABSENCES} absences`, sorts, 50),
    time(`Another month with ${EXCEPTIONS} exceptions`, months, 50),
    time('Longest stall while a 10 MB file goes up', [upload]),
  ];
};
