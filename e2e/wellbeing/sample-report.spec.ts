/*
 * Opens the static report page, once from a folder on the disk and otherwise from the server,
 * where its charts and logs come through the proxy. The tests choose filters as a reader would and
 * compare the requests noted by watchProxy with the chart points and log texts on show.
 * school.delay, school.fail and school.answer decide when and how the proxy replies, to check that
 * late, broken or failed replies leave the page as it should be. The date is fixed before each
 * test, so that the calendar opens in a known month.
 */
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { barriers } from '../barriers.ts';
import { type Page, expect, test } from '../journey.ts';
import { MONDAY } from '../school.ts';
import { PROXY, REPORT, watchProxy } from './kelmo.ts';

const period = (page: Page) => page.getByLabel('Select Period:');
const points = (page: Page) => page.locator('.series-selected-mood .ct-point');
const logs = (page: Page) => page.locator('#low-mood-log, #support-message-log, #check-in-request-log');
const charts = (sent: string[]) => sent.filter((line) => line.includes('reports/wellbeing/'));

/** Opens the report and waits for what it asks by itself. */
async function openReport(page: Page): Promise<void> {
  // The wait begins before the page loads, so that a quick reply is not missed. Proxy requests
  // share one address, hence the look into the body; the low mood history is the last of the three
  // sent at the start.
  const lastReply = page.waitForResponse((response) => !!response.request().postData()?.includes('lowmoodhistory'));
  await page.goto(REPORT);
  await lastReply;
  await expect(page.getByText('Loading...')).toHaveCount(0);
}

// Dates stand still, but timers run on.
test.beforeEach(({ page }) => page.clock.setFixedTime(MONDAY));

test('from a folder the report is whole, folds by keyboard and can be edited @phone', async ({
  page,
  client,
  expectError,
}) => {
  // The accessibility check tries to read the styles as text, which a folder refuses.
  expectError(/service\.php|report\.css/);
  // The dot makes the path relative: resolve would drop the folder before an absolute one and
  // return /static/iframeoffline.html alone.
  await page.goto(String(pathToFileURL(resolve(process.env['CLIENT'] ?? client, `.${REPORT}`))));
  await expect(page.getByRole('img', { name: 'Mood: 1/5' })).toBeVisible();
  await expect(page.locator('#profile-avatar .c_hoodie')).toBeVisible();
  await expect(page.locator('.value img[alt=Courage]')).toHaveAttribute('src', 'assets/courage.png');
  await expect(page.locator('.value img[alt=Music]')).toHaveAttribute('src', 'assets/custom.png');
  expect(await page.evaluate(() => [...document.images].filter((image) => !image.naturalWidth))).toEqual([]);
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(page.viewportSize()!.width);
  await period(page).selectOption('School Year');
  await expect(points(page)).toHaveCount(10);
  await expect(logs(page).locator('.entry')).toHaveCount(7);
  expect(await barriers(page)).toEqual([]);

  const trigger = page.getByRole('button', { name: 'What Matters Most' });
  await trigger.press('Enter');
  await expect(page.getByText('Ambition')).toBeHidden();
  await expect(trigger).toHaveAttribute('aria-expanded', 'false');
  await page.getByRole('textbox', { name: 'Pastoral Report:' }).fill('A good term.');

  // In print the folded section has to open again: 'Ambition' was hidden above.
  await page.emulateMedia({ media: 'print' });
  for (const text of ['A good term.', 'Current Data', 'Ambition']) await expect(page.getByText(text)).toBeVisible();
  await expect(page.getByRole('button')).toHaveCount(0);
  await expect(page.getByText('YOU MUST CHECK THIS')).toBeHidden();
});

test('what is pasted into the pastoral report comes as plain text', async ({ page }) => {
  await page.goto(REPORT);
  const report = page.getByRole('textbox', { name: 'Pastoral Report:' });
  // Emptied, so that the markup checked at the end comes from the paste alone.
  await report.fill('');
  const copied = await page.evaluate(() => {
    const goal = document.querySelector('.goal')!;
    getSelection()!.selectAllChildren(goal);
    return goal.firstElementChild!.textContent!;
  });
  await page.keyboard.press('Control+c');
  await report.click();
  await page.keyboard.press('Control+v');
  await expect(report).toContainText(copied);
  // The pattern for bold ends at a word boundary, so a line break tag passes.
  expect(await report.innerHTML()).not.toMatch(/class|style|<h|<b\b/);
});

test('the gauges grow to their colours', async ({ page }) => {
  await page.goto(REPORT);
  const colourAt = (id: string, x: number, y: number) =>
    page
      .locator(id)
      .evaluate(
        (canvas: HTMLCanvasElement, [left, top]) => String(canvas.getContext('2d')!.getImageData(left, top, 1, 1).data),
        [x, y],
      );
  // The arc is still growing, so the pixel is read until it has its colour; the reading is red,
  // green, blue and opacity.
  await expect.poll(() => colourAt('#wellbeing-arc', 118, 235)).toBe('54,180,83,255');
  expect(await colourAt('#mood-arc', 72, 34)).toBe('255,0,0,255');
  expect(await colourAt('#mood-arc', 38, 100)).toBe('240,239,237,255');
});

test('each period, comparison and week draws its chart and log', async ({ page }) => {
  const sent = watchProxy(page);
  await openReport(page);
  const id = await page.evaluate(() => STUDENT_ID);
  const thisTerm = `period=this_term segment=u${id} previous_period=this_term previous_period_id=16`;
  // splice(0) empties the list that watchProxy goes on filling, so the last check of this test
  // starts after these three.
  expect(sent.splice(0)).toEqual(
    ['reports/wellbeing/', `users/messagehistory/${id}`, `users/lowmoodhistory/${id}`].map(
      (path) => `get ${path} ${thisTerm}`,
    ),
  );

  await page.getByLabel('Compare').selectOption('Whole school mood');
  await expect(page.locator('.series-mood-school .ct-line')).toHaveCSS('stroke', 'rgb(132, 103, 161)');
  await page.getByRole('button', { name: 'Remove Whole school mood' }).click();
  await expect(page.locator('.series-mood-school, #selected-comparisons *')).toHaveCount(0);
  await period(page).selectOption('School Year');
  await expect(page.getByLabel('Previous term')).toBeHidden();

  // Another term waits for the term to compare with, and hides no filter.
  await period(page).selectOption('Another Term');
  await expect(page.getByLabel('Previous year')).toBeVisible();
  await page.getByLabel('Term', { exact: true }).selectOption('16');
  await expect(page.getByLabel('Previous term')).toHaveValue('15');
  // Proposing 15 sends nothing yet: the list at the end has one line for this period, with 14.
  await page.getByLabel('Previous term').selectOption('14');
  await expect(points(page)).toHaveCount(14);
  await expect(logs(page)).toHaveText([/Reason not specified/, /somewhere quiet/, 'No check-in requests found.']);

  // The week before lies in another month.
  await period(page).selectOption('Specific Week');
  // 4 November 2026 is a Wednesday. Its week runs from Monday 2 to Sunday 8 November, and the one
  // before from 26 October to 1 November.
  await page.locator('.flatpickr-calendar.open').getByLabel('November 4, 2026').click();
  await expect(page.locator('#dashboard-stats-week-date')).toHaveValue('02/11/2026 - 08/11/2026');
  await expect(page.locator('#previous-week-date')).toHaveValue('26/10/2026 - 01/11/2026');
  await expect(points(page)).toHaveCount(1);
  // One point gives no line to see, so the point itself has to show.
  for (const line of ['selected-mood', 'previous-wellbeing'])
    await expect(page.locator(`.series-${line} .ct-point`)).toHaveCSS('display', 'inline');
  await expect(logs(page).first()).toHaveText('No low moods found.');
  expect(charts(sent).map((line) => line.replace('get reports/wellbeing/ ', ''))).toEqual([
    `${thisTerm} comparisons[]=mood-school`,
    thisTerm,
    `period=school_year segment=u${id} previous_period=school_year previous_period_id=2`,
    `period=selected_term segment=u${id} term_id=16 previous_period=selected_term previous_period_id=14`,
    `period=week segment=u${id} previous_period=week start_date=2026-11-02 end_date=2026-11-08 previous_start_date=2026-10-26 previous_end_date=2026-11-01`,
  ]);
});

test('the reply to an earlier choice is dropped, and still counts as complete', async ({ page, school }) => {
  await openReport(page);
  school.delay(PROXY, 1000);
  await page.getByLabel('Compare').selectOption('Whole school mood');
  await page.getByRole('button', { name: 'Remove Whole school mood' }).click();
  // At least five requests have gone out by now, three at the start and two since, yet the page
  // lists three; the dropped one must not leave the check for completeness waiting.
  await page.waitForFunction(() => window._kelmoAjaxRequests.length === 3 && window.checkAllAjaxRequestComplete());
  await expect(page.locator('.series-mood-school')).toHaveCount(0);
});

test('a reply is dropped also after a choice that asks for nothing yet', async ({ page, school }) => {
  await openReport(page);
  const sent = watchProxy(page);
  school.delay(PROXY, 1000);
  await period(page).selectOption('School Year');
  await period(page).selectOption('Specific Week');
  await page.waitForFunction(() => window.checkAllAjaxRequestComplete());
  await expect(logs(page).locator('.entry')).toHaveCount(7);
  // The logs are fetched after a chart's reply is taken up. As it is dropped, no request for them
  // follows, and the filter for charts leaves out nothing.
  expect(sent).toEqual(charts(sent));
});

test('an error page or half a reply changes nothing; the logs tell of an error, and show notes as typed', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/500/);
  await openReport(page);
  const before = await page.locator('main').innerText();
  // Four bad replies are lined up for the four attempts: an error, a page instead of data, data
  // cut short, and an entry with nothing but its key.
  school.fail(PROXY, 500);
  for (const body of ['<h1>Sign in</h1>', '[{"key": "sel', [{ key: 'selected' }]]) school.answer(PROXY, body);
  for (let attempt = 0; attempt < 4; attempt++) {
    const ended = page.waitForResponse(`**${PROXY}`);
    await page.evaluate(() => window.updateWellbeingData());
    await ended;
  }
  // The response counts as here before the page has dealt with it, hence the second wait.
  await page.waitForFunction(() => window._kelmoAjaxRequests[1].complete);
  expect(await page.locator('main').innerText()).toBe(before);

  // Read as markup this would leave the text '& so'; as typed, the tags are part of it.
  const notes = '<img src=x onerror=alert(1)> & <b>so</b>';
  school.answer(PROXY, { status: 'success', messages: [{ created_at: '2026-11-09 08:00:00', notes }] });
  await page.evaluate(() => window.loadSupportMessageHistory());
  await expect(page.locator('#support-message-log .note')).toHaveText(notes);
  // Lasting, as filling the three logs takes more than one request.
  school.answer(PROXY, { status: 'error' }, { lasting: true });
  await page.evaluate(() => window.onWellbeingGraphLoaded!());
  await expect(logs(page)).toHaveText([
    'An error occurred loading the low mood log for this student.',
    'An error occurred loading this data.',
    'An error occurred loading this data.',
  ]);
});
