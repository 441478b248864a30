/*
 * Drives the overviews of behaviour, achievement and attendance in the browser, and compares what
 * is drawn with what reached the school. A test opens a report, ticks how to group it, presses
 * Update and reads the chart or table and the applied filters. Answers and refusals are set on the
 * school before the press that should meet them. The requests are read afterwards with sent, in
 * their order, refused ones included.
 */
import { devices } from '@playwright/test';
import { barriers } from '../barriers.ts';
import { choose, pickInPicker, pickLearners } from '../choose.ts';
import { type Page, arrive, expect, test } from '../journey.ts';
import { slowed } from '../care/care-page.ts';
import { button, onMonday, openDemo, reply, rows, seeToast, sent } from '../schoolday/day.ts';
import { applied, exported, report, select, tick, toggleFilters, update } from './overview-page.ts';

onMonday();

/**
 * The range that the page fills in by itself, as no test here sets the first date. The last day is
 * a Monday.
 */
const DATES = { from_date: '2026-10-10', until_date: '2026-11-09' };
const figures = (page: Page) => page.locator('b-chart li');

test('the behaviour overview is narrowed, drawn and exported, and outlasts refusals @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', report('behaviouroverview'));
  await expect(page.getByText('Choose your filters, then choose Update.')).toBeVisible();
  await expect(button(page, 'Export data')).toBeDisabled();
  // Without a grouping this press must send nothing: the first request found further down is
  // already the one with year_group.
  await button(page, 'Update').click();
  await seeToast(page, 'Please make a choice for: Group by.');

  await tick(page, 'groupBy', 'Year Group');
  await choose(page, 'Count', 'Records');
  await toggleFilters(page);
  await tick(page, 'type_ids', 'No homework');
  await tick(page, 'year_group_ids', 'Year 7', 'Year 8');
  await page.getByRole('radio', { name: /^Pupil premium: No/i }).check();
  expect(await barriers(page)).toEqual([]);
  await button(page, 'Apply').click();
  await update(page);
  await expect(figures(page)).toHaveText([/^Year 7: \d+/, /^Year 8: \d+/]);
  const filters = [/10\/10\/2026 - 09\/11\/2026/, /No homework/, /premium: No/i, /: 7, 8/];
  await expect(applied(page)).toHaveText(filters);
  expect(await barriers(page)).toEqual([]);

  // A refusal holds for one request: this export fails, and the next gives the file with nothing
  // set anew.
  school.refuse('Quorvel.BehaviourIncidentOverview', 'No file now.');
  await button(page, 'Export data').click();
  await seeToast(page, 'No file now.');
  expect(await exported(page)).toBe('behaviour.csv');
  const year_group_ids = school.school.years.slice(0, 2).map(({ id }) => id);
  const query = { filter: { ...DATES, student: { pp: false, year_group_ids }, type_ids: [2] }, points: false };
  // The Update comes first, then the refused export, skipped by the empty place, then the export
  // that worked.
  const [asked, , file] = sent(school, 'BehaviourIncidentOverview');
  expect(asked).toEqual({ ...query, group_by: ['year_group'], csv: false });
  // toEqual would fail on a group_by here, so an export sends the filters without the grouping.
  expect(file).toEqual({ ...query, csv: true });

  school.refuse('Quorvel.BehaviourIncidentOverview', 'Not now.');
  await update(page);
  await seeToast(page, 'Not now.');
  // The refused Update must leave the previous answer standing, with its lines, its filters and
  // its export.
  await expect(figures(page)).toHaveCount(2);
  await expect(applied(page)).toHaveText(filters);
  await expect(button(page, 'Export data')).toBeEnabled();
  await update(page);
  await expect(figures(page)).toHaveCount(2);
});

test('a chart is drawn as wide as upright paper, and then as wide as the page again', async ({ page }) => {
  await arrive(page, 'employee', report('behaviouroverview'));
  await tick(page, 'groupBy', 'Week');
  await update(page);
  const width = () => page.locator('canvas').evaluate((canvas) => parseFloat(canvas.style.width));
  // The canvas may be drawn after Update is free again, so this polls before the width is kept for
  // comparison.
  await expect.poll(width).toBeGreaterThan(700);
  const before = await width();
  // The events are sent by hand, which needs no print dialog. The width is then read once, without
  // polling, so the chart must follow at once.
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
  expect(await width()).toBeLessThan(700);
  await page.evaluate(() => dispatchEvent(new Event('afterprint')));
  expect(await width()).toBe(before);
});

test('a report names the learners that it was asked for, whoever is picked meanwhile', async ({ page }) => {
  await arrive(page, 'employee', report('behaviouroverview'));
  await tick(page, 'groupBy', 'Gender');
  await toggleFilters(page);
  await pickLearners(page, 1);
  await button(page, 'Apply').click();
  // Holds the answer back until release is called, so that the second pick falls between request
  // and answer.
  const release = await slowed(page, 'BehaviourIncidentOverview');
  await button(page, 'Update').click();
  await toggleFilters(page);
  await pickLearners(page, 2);
  await expect(page.locator('report-content > div')).toHaveAttribute('aria-busy');
  release();
  // The pattern allows no comma, so it fits a single name: the learner of the request, not the
  // later pick.
  await expect(applied(page)).toHaveText([/2026/, /^Learners: [^,]+$/]);
});

test('Cancel brings back what Reset has emptied, and drops what was changed', async ({ page, school }) => {
  await arrive(page, 'employee', report('achievementoverview'));
  await tick(page, 'groupBy', 'Week', 'Gender', 'SEN');
  await select(page, 'groupBy').click();
  // With three groupings ticked the rest are disabled. Without SEN there is room again, but Month
  // stays barred beside Week.
  await expect(page.locator('.ng-option-disabled')).toHaveText(['Form Group', 'Month', 'Year Group']);
  await page.getByRole('option', { name: 'SEN' }).click();
  await expect(page.locator('.ng-option-disabled')).toHaveText(['Month']);
  await page.keyboard.press('Escape');

  await toggleFilters(page);
  await expect(select(page, 'report')).toBeHidden();
  await pickLearners(page, 1);
  await choose(page, 'Gender', 'Male');
  await button(page, 'Apply').click();
  await expect(page.getByRole('button', { name: 'More filters In use' })).toBeFocused();
  await page.keyboard.press('Enter');
  // Reset and the new type change only the open panel. Cancel must undo both, so the learner and
  // Male return and Good effort is not sent.
  await button(page, 'Reset').click();
  await tick(page, 'type_ids', 'Good effort');
  await button(page, 'Cancel').last().click();
  await update(page);
  await expect(applied(page)).toHaveText([/2026/, /Learners: \w+ \w+/, 'Gender: Male']);

  await toggleFilters(page);
  await choose(page, 'Gender', 'Select All');
  await button(page, 'Apply').click();
  await update(page);
  // One learner, whichever it is. The second request must have exactly this filter, so after
  // Select All no student part may remain in it.
  const picked = { ...DATES, student_ids: [expect.any(String)] };
  expect(sent(school, 'BehaviourAchievementOverview')).toEqual([
    { filter: { ...picked, student: { gender: 'Male' } }, group_by: ['week', 'gender'], csv: false, points: true },
    expect.objectContaining({ filter: picked }),
  ]);
});

test('a tap among the lines names them by their values, until the next answer', async ({ page, school }) => {
  await arrive(page, 'employee', report('behaviouroverview'));
  const datasets = [
    { label: '7A', data: [1, 2, 3] },
    { label: '7B', data: [0, 2, 1] },
    { label: '7C', data: [4, 5] },
  ];
  const line_graph = { labels: ['September', 'October', 'November'], datasets };
  school.answer('Quorvel.BehaviourIncidentOverview', reply({ line_graph, grouped: [] }));
  await tick(page, 'groupBy', 'Month');
  await update(page);
  // The click lands in the middle of the canvas, at October, the second of three months.
  await page.locator('canvas').click();
  const details = page.getByRole('region', { name: 'October' });
  // Lines with the same value share an entry, highest first: 7C alone has 5, while 7A and 7B both
  // have 2.
  await expect(details.getByRole('listitem')).toHaveText(['5 points (1)', '2 points (2)']);
  await button(page, '2 points (2)').click();
  await expect(details).toContainText('7A, 7B');
  await page.getByRole('button', { name: /^November/ }).press('Enter');
  const last = page.getByRole('region', { name: 'November' });
  // 7C has no third value, so it is left out here and not counted as 0.
  await expect(last.getByRole('listitem')).toHaveText(['3 points (1)', '1 point (1)']);
  await update(page);
  await expect(last).toHaveCount(0);
});

test.describe("with a phone's own selects", () => {
  test.use({ userAgent: devices['Pixel 7'].userAgent });

  test('Update under the open panel sends the new dates and the filters on learners as they are shown @phone-only', async ({
    page,
    school,
  }) => {
    await arrive(page, 'employee', report('attendancestatutoryoverview'));
    // The phone's own list lets both be chosen at once, yet the requests below carry month alone.
    await tick(page, 'groupBy', 'Week', 'Month');
    await pickInPicker(page, 'To', 'Friday, 6 November');
    await toggleFilters(page);
    await choose(page, 'Gender', 'Male');
    // Apply has not been pressed: Update must take the filters as they stand in the open panel.
    await update(page);
    await choose(page, 'Gender', 'Female');
    await update(page);
    await expect(applied(page)).toHaveText([/10\/10\/2026 - 06\/11\/2026/, 'Gender: Female']);
    const dates = { ...DATES, until_date: '2026-11-06' };
    expect(sent(school, 'AttendanceStatutoryOverview')).toEqual([
      { filter: { ...dates, student: { gender: 'Male' } }, group_by: ['month'], csv: false },
      { filter: { ...dates, student: { gender: 'Female' } }, group_by: ['month'], csv: false },
    ]);
  });
});

test("the chart's code comes with the first answer, and is fetched again if it fails", async ({
  page,
  expectError,
}) => {
  expectError(/ERR_INTERNET_DISCONNECTED|dynamically imported/);
  await arrive(page, 'employee', report('behaviouroverview'));
  await tick(page, 'groupBy', 'Gender');
  // Blocked only now that the page itself has loaded, so what fails is the code fetched later for
  // the chart.
  await page.route('**/*.js', (route) => route.abort('internetdisconnected'));
  await update(page);
  await expect(page.locator('b-toast')).toBeVisible();
  await expect(figures(page)).toHaveCount(0);
  // The next Update must fetch the code anew and not stay with the failed import.
  await page.unrouteAll();
  await update(page);
  await expect(figures(page)).toHaveCount(2);
});

test('the attendance table sorts by numbers, and a new answer stands in its own order @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', report('attendancestatutoryoverview'));
  // Sorted as text these would stand as 10, 100, 9; only a comparison as numbers gives 9, 10, 100.
  const grouped = ['10', '9', '100'].map((present) => ({ label: `of ${present}`, present }));
  school.answer('Quorvel.AttendanceStatutoryOverview', reply({ grouped }));
  await tick(page, 'groupBy', 'Year Group');
  await update(page);
  const groups = rows(page).getByRole('rowheader');
  await button(page, 'Present').click();
  await expect(groups).toHaveText(['of 9', 'of 10', 'of 100']);
  await button(page, 'Present').click();
  await expect(groups).toHaveText(['of 100', 'of 10', 'of 9']);

  // The school's own answer comes now. The sorting must be gone with the old one; the selector
  // below fits both ascending and descending.
  await update(page);
  await expect(groups.first()).toHaveText('Year 7');
  await expect(page.locator('[aria-sort$=ending]')).toHaveCount(0);
  expect(await barriers(page)).toEqual([]);
  expect(await exported(page)).toBe('attendance.csv');
  expect(sent(school, 'AttendanceStatutoryOverview').slice(1)).toEqual([
    { filter: DATES, group_by: ['year_group'], csv: false },
    { filter: DATES, csv: true },
  ]);
});

test('the demo has the three overviews and their files @phone', async ({ page }) => {
  await openDemo(page, 'Teacher', report('behaviouroverview'));
  for (const [name, file, result] of [
    ['Behaviour overview', 'behaviour.csv', 'canvas'],
    ['Achievement overview', 'achievement.csv', 'canvas'],
    ['Statutory attendance overview', 'attendance.csv', 'b-analytics-table'],
  ]) {
    await choose(page, 'Report', name);
    // The report before has a groupBy field too, so the heading must change before anything is
    // ticked.
    await expect(page.getByRole('heading', { name })).toBeVisible();
    await tick(page, 'groupBy', 'Week');
    await update(page);
    await expect(page.locator(result)).toBeVisible();
    expect(await exported(page)).toBe(file);
  }
});
