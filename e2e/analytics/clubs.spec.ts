/*
 * Checks the club attendance report, from picking learners and pressing Update to sorting and
 * exporting the rows. Once a report is shown, a new date asks again by itself, so slow and refused
 * answers are set on the school server to see what the page keeps. The requests are read back
 * through `sent`, while the demo is judged by its rows and its file.
 */
import { choose, pickInPicker, pickLearners } from '../choose.ts';
import { type Page, arrive, expect, test } from '../journey.ts';
import { pressOn } from '../keyboard.ts';
import { button, onMonday, openDemo, reply, rows, seeToast, sent } from '../schoolday/day.ts';

onMonday();

const REPORT = '/#!/analytics/clubattendanceoverview';
const METHOD = 'Quorvel.ClubAttendanceOverview';
const hint = (page: Page) => page.getByText('Add learners, then choose Update.');

async function exported(page: Page): Promise<string> {
  // The wait for the download starts before the click, so a quick download cannot be missed.
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').click()]);
  return file.suggestedFilename();
}

test('the picked learners are reported and exported, and the next visit starts afresh @phone', async ({
  page,
  school,
}) => {
  // The picker asks for the learners again.
  school.refuse('Quorvel.Learners', 'Busy.');
  await arrive(page, 'employee', REPORT);
  await seeToast(page, 'Busy.');
  await expect(hint(page)).toBeVisible();
  await expect(button(page, 'Update')).toBeDisabled();
  // No report is loaded yet, so this change of date sends nothing: the three calls compared below
  // come from Update twice and Export once.
  await pickInPicker(page, 'To', 'Friday, 6 November');
  await pickLearners(page, 3);
  await expect(button(page, 'Export')).toBeDisabled();

  school.refuse(METHOD, 'Not now.');
  await button(page, 'Update').click();
  await seeToast(page, 'Not now.');
  await expect(page.getByText('This could not be loaded')).toBeVisible();
  await button(page, 'Update').click();
  await expect(rows(page)).toHaveCount(3);
  expect(await exported(page)).toBe('club-attendance.csv');
  // Only 'To' was changed, so `date_from` is the page's own starting value.
  const asked = { learner_ids: Array(3).fill(expect.any(String)), date_from: '2026-10-10', date_until: '2026-11-06' };
  expect(sent(school, 'ClubAttendanceOverview')).toEqual(
    ['json', 'json', 'csv'].map((report_format) => ({ ...asked, report_format })),
  );

  await choose(page, 'Report', 'Homework overview');
  await expect(page.locator('b-chart').first()).toBeVisible();
  await page.goBack();
  await expect(hint(page)).toBeVisible();
  await expect(rows(page)).toHaveCount(0);
});

test('a change of date asks at once, the last one counts, and the order outlasts it', async ({ page, school }) => {
  // Places become the ids 0, -1, -2, which fit no learner the page knows, hence the 'unknown'
  // header below. A null figure is shown as N/A.
  const report = (...figures: (number | null)[]) =>
    reply({
      clubs: [{ club_id: 1, club_name: 'Chess' }],
      learners: figures.map((attended, place) => ({ student_id: -place, club_attendance: [{ club_id: 1, attended }] })),
    });
  const chess = page.locator('tbody td:nth-child(5)');
  await arrive(page, 'employee', REPORT);
  await pickLearners(page, 1);
  school.answer(METHOD, report(10, null, 9));
  await pressOn(button(page, 'Update'));
  await pressOn(button(page, 'Chess'));
  // Sorted as numbers: as text, '10' would come before '9'. The missing figure goes last.
  await expect(chess).toHaveText(['9', '10', 'N/A']);
  await expect(page.getByRole('rowheader').first()).toHaveText('unknown');

  school.delay(METHOD, 2000);
  // Set up before the date is picked, and told apart by its end date, since both changes call the
  // same method.
  const late = page.waitForResponse((answer) => answer.request().postDataJSON()?.params?.date_until === '2026-11-06');
  await pickInPicker(page, 'To', 'Friday, 6 November');
  // The first request must be on its way before the second date is picked, or there would be no
  // late answer to overtake.
  await expect.poll(() => sent(school, 'ClubAttendanceOverview').length).toBe(2);
  school.answer(METHOD, report(4, 2));
  await pickInPicker(page, 'To', 'Thursday, 5 November');
  // The figures arrive as 4, 2 and show as 2, 4, so the order chosen earlier still applies to a
  // new report.
  await expect(chess).toHaveText(['2', '4']);
  await late;
  await button(page, 'Chess').click();
  await expect(chess).toHaveText(['4', '2']);
});

test('the demo reports on those who were picked, and has a file', async ({ page }) => {
  await openDemo(page, 'Teacher', REPORT);
  await pickLearners(page, 2);
  await button(page, 'Update').click();
  await expect(page.getByRole('rowheader')).toHaveText([/\w+ \w+/, /\w+ \w+/]);
  expect(await exported(page)).toBe('club-attendance.csv');
});
