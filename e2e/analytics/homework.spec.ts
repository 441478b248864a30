/*
 * Checks the homework overview, which leads from charts of the years to the classes of one subject
 * and on to the homework of one class. Some tests tap the drawn chart and others press the buttons
 * that stand for its bars; both ways lead down the same levels. Slow and refused answers are set
 * on the school server to see which level the page keeps. The titles tell the level reached, and
 * `sent` tells the period and filters asked for.
 */
import { pickInPicker } from '../choose.ts';
import { type Locator, type Page, arrive, expect, test } from '../journey.ts';
import { pressOn } from '../keyboard.ts';
import { button, onMonday, openDemo, reply, rows, seeToast, sent } from '../schoolday/day.ts';

onMonday();

const REPORT = '/#!/analytics/homeworkoverview';
const METHOD = 'Quorvel.HomeworkOverview';
/**
 * What the page asks for until someone changes the period: 21 days, counting both ends.
 */
const PERIOD = { from_date: '2026-11-02', until_date: '2026-11-22' };

/**
 * Exact, as 'Year 1' would otherwise match 'Year 10' too.
 */
const year = (page: Page, name: string) => page.getByRole('group', { name, exact: true });
const titles = (page: Page) => page.locator('b-homework-analytics h3');
const bars = (within: Page | Locator) => within.locator('b-chart').getByRole('button');

/** Presses the drawing itself, low in the first bar of so many. */
async function tapFirstBar(chart: Locator): Promise<void> {
  const { width, height } = (await chart.locator('canvas').boundingBox())!;
  const axis = 50;
  // The width right of the axis is shared equally among the bars, and half a share reaches the
  // middle of the first. With a width of 350 and three bars, a share is 100 and x is 50 + 50 =
  // 100.
  const x = axis + (width - axis) / (await chart.getByRole('button').count()) / 2;
  // The point lies 60% of the way down the canvas, so a first bar too short to reach that height
  // would be missed.
  await chart.locator('canvas').click({ position: { x, y: height * 0.6 } });
}

test('taps on bars lead down to the homework, and each level follows the period @phone', async ({ page, school }) => {
  await arrive(page, 'employee', REPORT);
  await expect(page.getByText('Choose a bar')).toBeVisible();
  // Waits for the bars to exist, because `count()` in `tapFirstBar` does not wait and would divide
  // by zero on an empty chart.
  await expect(bars(year(page, 'Year 8')).first()).toHaveText(/^Science: \d+$/);
  await tapFirstBar(year(page, 'Year 8').locator('b-chart'));
  await expect(titles(page)).toHaveText(['Year 8 - Science']);
  await expect(bars(page).first()).toHaveText(/^8X\/Sc, \w+ \w+: 3$/);
  await pickInPicker(page, 'From', 'Monday, 9 November');
  await expect(bars(page).first()).toHaveText(/: 2$/);

  await tapFirstBar(page.locator('b-chart'));
  await expect(titles(page)).toHaveText(['Year 8 - Science - 8X/Sc']);
  await expect(rows(page)).toHaveCount(2);
  await expect(rows(page).first().getByRole('cell').last()).toHaveText(/^\w+ \w+ \w+$/);
  await pickInPicker(page, 'To', 'Sunday, 15 November');
  await expect(rows(page)).toHaveCount(1);

  school.refuse('Quorvel.HomeworkExport', 'Not now.');
  await button(page, 'Export').click();
  await seeToast(page, 'Not now.');
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').click()]);
  expect(file.suggestedFilename()).toBe('homework.csv');
  // The export carries the changed period but no year, subject or class, although one class is
  // open.
  expect(sent(school, 'HomeworkExport').at(-1)).toEqual({ from_date: '2026-11-09', until_date: '2026-11-15' });

  await page.getByRole('main').getByRole('button', { name: 'Close' }).click();
  await expect(page).not.toHaveURL(/analytics/);
  await page.goto(REPORT);
  // A new visit is back at the first period and counts all six again.
  await expect(bars(year(page, 'Year 8')).first()).toHaveText('Science: 6');
});

test('the keyboard walks down and up, and a class whose load failed is forgotten', async ({ page, school }) => {
  await arrive(page, 'employee', REPORT);
  await pressOn(bars(year(page, 'Year 7')).first());
  await expect(titles(page)).toHaveText(['Year 7 - Science']);
  await expect(titles(page)).toBeFocused();
  school.refuse(METHOD, 'Not now.');
  await pressOn(bars(page).first());
  await seeToast(page, 'Not now.');
  await expect(titles(page)).toHaveText(['Year 7 - Science']);
  await pressOn(button(page, 'Back'));

  // This bar leads straight to the homework, with no level of classes between.
  await pressOn(bars(year(page, 'Year not known')).first());
  await expect(rows(page)).toHaveText([/Catch-up reading/]);
  await pressOn(button(page, 'Back'));
  await expect(titles(page).first()).toHaveText('Year 7');
  const unknownYear = { ...PERIOD, year_id: '-1', subject_id: '1' };
  // These are Back, the bar of the unknown year, and Back again. None of them carries the class
  // whose load was refused.
  expect(sent(school, 'HomeworkOverview').slice(-3)).toEqual([PERIOD, unknownYear, PERIOD]);
});

test('a tap overtakes a slow change of period', async ({ page, school }) => {
  await arrive(page, 'employee', REPORT);
  // The first load must be over before `late` is set up, since its request also has a period and
  // no year and would match.
  await expect(titles(page).first()).toBeVisible();
  school.delay(METHOD, 2000);
  const late = page.waitForResponse((answer) => {
    const { from_date, year_id } = answer.request().postDataJSON()?.params ?? {};
    return !!from_date && !year_id;
  });
  await pickInPicker(page, 'From', 'Monday, 9 November');
  await tapFirstBar(year(page, 'Year 7').locator('b-chart'));
  await late;
  school.refuse(METHOD, 'Not now.');
  await button(page, 'Back').click();
  await seeToast(page, 'Not now.');
  // The late answer for all years has come in and Back was refused, yet the subject reached by the
  // tap is still shown.
  await expect(titles(page)).toHaveText(['Year 7 - Science']);
});

test('no years are not exported, and a refused first load leads home', async ({ page, school }) => {
  school.answer(METHOD, reply({ from: '2026-11-02', until: '2026-11-22', data: null }));
  await arrive(page, 'employee', REPORT);
  await expect(page.getByText('Nothing to show')).toBeVisible();
  await expect(button(page, 'Export')).toBeDisabled();
  school.refuse(METHOD, 'Not now.');
  // On a first load there is no earlier level to stay on, so a refusal leaves the report
  // altogether, unlike the refusals further down.
  await page.reload();
  await expect(page.getByText('Not now.')).toBeVisible();
  await expect(page).not.toHaveURL(/analytics/);
});

test('the demo has all three levels, and says that it has no export', async ({ page }) => {
  await openDemo(page, 'Teacher', REPORT);
  await pressOn(bars(year(page, 'Year 7')).nth(1));
  await pressOn(bars(page).filter({ hasText: 'Set 2' }));
  await expect(titles(page)).toHaveText(/^Year 7 - \w+ - Set 2$/);
  await expect(rows(page).first()).toHaveText(/Practice questions.*Helen Marsh/);
  await button(page, 'Export').click();
  await expect(page.locator('b-toast')).toContainText(/demo/i);
});
