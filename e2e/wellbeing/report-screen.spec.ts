/*
 * Opens the screen student-wellbeing-report as staff, as a parent and in the demo, and checks
 * whose report its iframe shows. The screen first asks the server for the report's address, by the
 * method named in ADDRESS, and then loads that address, so the tests can delay, refuse or replace
 * the two steps separately. The school fixture plays the server and records the calls, which shows
 * for whom an address was asked and how often. Several cases guard one rule: the report on view
 * belongs to the learner now chosen, however late an earlier reply is.
 */
import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';

const ADDRESS = 'Quorvel.KelmoStudentSnapshotReportURL';
const AMARA = 200002;
const NOT_LOADED = 'This page could not be loaded.';

const screen = (page: Page) => page.locator('student-wellbeing-report');
const reportName = (page: Page) => page.frameLocator('iframe').getByRole('heading', { level: 1 });
/**
 * The closing $ matters: without it the address of the report itself would match, and a screen
 * that stayed open would pass.
 */
const atHerMenu = (page: Page) => expect(page).toHaveURL(new RegExp(`/student/${AMARA}$`));

async function openFromMenu(page: Page): Promise<void> {
  const item = homeMenu(page).getByRole('link', { name: 'Wellbeing' });
  // The trial click waits until the menu is ready without following the link; isVisible, which
  // comes next, does not wait.
  await homeMenu(page).getByRole('link', { name: 'Contacts' }).click({ trial: true });
  if (!(await item.isVisible())) await page.locator('.m-site__btn').click();
  await item.click();
}

/** Chooses another learner above the page. */
async function change(page: Page, isMobile: boolean, from: string, to: string): Promise<void> {
  await page.getByRole('button', { name: `${from} Osei` }).click();
  await page.getByRole(isMobile ? 'searchbox' : 'combobox').fill(to);
  // The learner may be listed as 'Kofi Osei' or as 'Osei, Kofi', with or without the comma.
  await page.getByRole(isMobile ? 'button' : 'option', { name: new RegExp(`${to} Osei|Osei,? ${to}`) }).click();
}

test.use({ reducedMotion: 'reduce' });

test("staff open a learner's report, close it, and open another learner's @phone", async ({ page, school }) => {
  const other = school.school.learners[20];
  await arrive(page, 'employee', `/#!/student/${AMARA}`);
  await openFromMenu(page);
  await expect(reportName(page)).toHaveText('Amara Osei');
  await expect(screen(page).locator('b-loader')).toHaveCount(0);
  await expect(page.locator('iframe')).toBeInViewport({ ratio: 1 });
  expect(await barriers(page)).toEqual([]);

  await screen(page).getByRole('button', { name: 'Close' }).click();
  await atHerMenu(page);
  // Only the part after the hash changes, so the app runs on and has to exchange the report
  // itself.
  await page.goto(`/#!/student/${other.id}/wellbeing`);
  await expect(reportName(page)).toHaveText(`${other.forename} ${other.surname}`);
  await page.goto(`/#!/student/${AMARA}/wellbeing`);
  await expect(reportName(page)).toHaveText('Amara Osei');
  // Going back to Amara asks for her address again.
  expect(school.calls.filter(({ method }) => method === ADDRESS).map(({ params }) => params)).toEqual(
    [AMARA, Number(other.id), AMARA].map((student_id) => ({ student_id })),
  );
});

test("a change of learner on the page never leaves the last one's report @phone", async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'employee', `/#!/student/${AMARA}/wellbeing`);
  await expect(reportName(page)).toHaveText('Amara Osei');
  // Neither while the next address is on its way, nor while the next report is.
  school.delay(ADDRESS, 2000);
  // Ten minutes, longer than the checks wait: the reply does not come while they run.
  school.delay('/kelmo/report', 600_000);
  await change(page, isMobile, 'Amara', 'Kofi');
  await expect(page.locator('iframe')).toBeHidden();
  await expect(screen(page).locator('b-loader')).toBeVisible();
  // Amara's address goes when Kofi's has come after two seconds. Waiting for that puts the next
  // change into the second gap, while Kofi's report is still loading.
  await expect(page.locator(`iframe[src$="${AMARA}"]`)).toHaveCount(0);
  await change(page, isMobile, 'Kofi', 'Isaac');
  await expect(reportName(page)).toHaveText('Isaac Osei');
  await page.reload();
  await expect(reportName(page)).toHaveText('Isaac Osei');

  // Back at once to the learner whose report stands there, and then to the other one after all.
  school.delay(ADDRESS, 600_000);
  // Kofi's address is held back, so Isaac's report is still in the frame, merely hidden, and
  // returning to him has to show it and end the loader.
  await change(page, isMobile, 'Isaac', 'Kofi');
  await expect(page.locator('iframe')).toBeHidden();
  await change(page, isMobile, 'Kofi', 'Isaac');
  await expect(page.locator('iframe')).toBeVisible();
  await expect(screen(page).locator('b-loader')).toHaveCount(0);
  // The first request for Kofi is still open here, and must not keep the second choice from
  // loading his report.
  await change(page, isMobile, 'Isaac', 'Kofi');
  await expect(reportName(page)).toHaveText('Kofi Osei');
});

test("a parent reads a child's report and closes it, and another family's is asked for by nobody @phone", async ({
  page,
  school,
}) => {
  await arrive(page, 'parent', `/#!/student/${AMARA}/wellbeing`);
  await expect(reportName(page)).toHaveText('Amara Osei');
  await expect(page.getByRole('button', { name: /Amara/ }).first()).toBeVisible();
  await screen(page).getByRole('button', { name: 'Close' }).click();
  await expect(page).toHaveURL(/#!\/$/);
  await expect(homeMenu(page)).toBeAttached();

  await page.goto(`/#!/student/${school.school.learners[20].id}/wellbeing`);
  await expect(page).toHaveURL(/#!\/$/);
  await expect(screen(page)).toHaveCount(0);
  // The one call is Amara's: the visit to the other family's report is turned away before the
  // server is asked for it.
  expect(school.calls.filter(({ method }) => method === ADDRESS)).toHaveLength(1);
});

test('a parent who chooses one child after another gets the report of the last @phone-only', async ({
  page,
  school,
}) => {
  await arrive(page, 'parent', `/#!/student/${AMARA}/wellbeing`);
  await expect(reportName(page)).toHaveText('Amara Osei');
  const choose = async (from: string, to: string) => {
    await page.getByRole('button', { name: `${from} Osei` }).click();
    await page.getByRole('button', { name: `${to} Osei` }).click();
  };
  // Isaac is chosen while Kofi's address is still up to three seconds away, so Kofi's late reply
  // must not win.
  school.delay(ADDRESS, 3000);
  await choose('Amara', 'Kofi');
  await expect(page.locator('iframe')).toBeHidden();
  await choose('Kofi', 'Isaac');
  await expect(reportName(page)).toHaveText('Isaac Osei');
  await expect(page.getByRole('button', { name: 'Isaac Osei' })).toBeVisible();

  school.delay(ADDRESS, 600_000);
  await choose('Isaac', 'Amara');
  await expect(page.locator('iframe')).toBeHidden();
  await choose('Amara', 'Isaac');
  await expect(page.locator('iframe')).toBeVisible();
  await choose('Isaac', 'Amara');
  await expect(reportName(page)).toHaveText('Amara Osei');
});

test('the demo shows the sample report @phone', async ({ page }) => {
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: 'Teacher demo' }).click();
  // The demo has to be running before the address changes.
  await homeMenu(page).waitFor();
  await page.goto(`/#!/student/${AMARA}/wellbeing`);
  await expect(page.frameLocator('iframe').getByRole('heading', { name: 'Pastoral Report:' })).toBeVisible();
  await expect(screen(page).locator('b-loader')).toHaveCount(0);
});

test('a refusal is told once and leads back to the learner', async ({ page, school }) => {
  school.refuse(ADDRESS, 'Kelmo is closed');
  await arrive(page, 'employee', `/#!/student/${AMARA}`);
  await openFromMenu(page);
  // A count of 1 also rules out the same message shown twice.
  await expect(page.getByText('Kelmo is closed')).toHaveCount(1);
  await expect(screen(page)).toHaveCount(0);
  await atHerMenu(page);
});

test('a report that does not come is said to be missing after 15 s, and can be closed', async ({ page, school }) => {
  school.delay('/kelmo/report', 600_000);
  // Installed before the app starts, so that its timers run on this clock.
  await page.clock.install();
  await arrive(page, 'employee', `/#!/student/${AMARA}/wellbeing`);
  await expect(screen(page).locator('b-loader')).toBeVisible();
  await expect(page.getByText(NOT_LOADED)).toHaveCount(0);
  await page.clock.fastForward(15_000);
  await expect(page.getByText(NOT_LOADED)).toBeInViewport();
  await expect(screen(page).locator('b-loader')).toBeVisible();

  await screen(page).getByRole('button', { name: 'Close' }).click();
  await atHerMenu(page);
  await openFromMenu(page);
  await expect(reportName(page)).toHaveText('Amara Osei');
  await expect(screen(page).locator('b-loader')).toHaveCount(0);
  // The jump would fire a timer left over from either opening; runFor then lets 100 ms tick by for
  // what such a timer sets off.
  await page.clock.fastForward(15_000);
  await page.clock.runFor(100);
  await expect(page.getByText(NOT_LOADED)).toHaveCount(0);
});

test('a report that comes after all ends the loader', async ({ page }) => {
  let answer!: () => void;
  const answered = new Promise<void>((done) => (answer = done));
  // Holds the request until answer is called, then passes it on as if this route were not there.
  await page.route('**/kelmo/report*', (route) => answered.then(() => route.fallback()));
  await page.clock.install();
  await arrive(page, 'employee', `/#!/student/${AMARA}/wellbeing`);
  await expect(screen(page).locator('b-loader')).toBeVisible();
  await page.clock.fastForward(15_000);
  answer();
  await expect(reportName(page)).toHaveText('Amara Osei');
  await expect(screen(page).locator('b-loader')).toHaveCount(0);
  // The message stays even though the report has come.
  await expect(page.getByText(NOT_LOADED)).toBeVisible();
});

test('an address that would run as the client counts as none', async ({ page, school }) => {
  // The reply is a success in form, so the screen has to judge the address itself: this scheme
  // would run as script of the page.
  school.answer(ADDRESS, { jsonrpc: '2.0', id: '1', result: { success: true, url: 'javascript:console.error(1)' } });
  await page.clock.install();
  await arrive(page, 'parent', `/#!/student/${AMARA}/wellbeing`);
  await expect(screen(page).getByRole('button', { name: 'Close' })).toBeVisible();
  await expect(screen(page).locator('iframe, b-loader')).toHaveCount(0);
  await page.clock.fastForward(15_000);
  await expect(page.getByText(NOT_LOADED)).toBeVisible();
});
