import { type Page, arrive, expect, homeMenu, signIn, test } from '../journey.ts';
import { fileOf, release, scriptsHaveCome } from '../scripts.ts';

const FAULT = 'Something went wrong in Quorvel';

const toasts = (page: Page) => page.locator('b-toast');
const firstLink = (page: Page) => page.getByRole('link', { name: 'Maths practice' });
const openTimetable = (page: Page) => homeMenu(page).getByRole('link', { name: 'Timetable' }).click();

test('a load that breaks on an odd reply says so before it leads home', async ({ page, school, expectError }) => {
  expectError(/TypeError/);
  await arrive(page, 'learner');
  school.answer('Quorvel.ExternalLinks', { result: { success: true, links: 5 } });
  await page.goto('/#!/links/list');
  await expect(toasts(page)).toContainText([FAULT]);
  await expect(page).toHaveURL(/#!\/$/);
});

test('a template that keeps throwing is told once, in a toast that can be closed', async ({ page, expectError }) => {
  expectError(/Broken on purpose/);
  await arrive(page, 'learner', '/#!/links/list');
  await expect(firstLink(page)).toBeVisible();
  let logged = 0;
  page.on('console', (message) => void (message.text().includes('Broken on purpose') && logged++));
  await page.evaluate(() => {
    // Each link's address is judged as it is drawn.
    Object.defineProperty(URL.prototype, 'protocol', {
      get() {
        throw new TypeError('Broken on purpose');
      },
    });
  });
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(toasts(page)).toBeVisible();
  await expect(toasts(page)).toContainText(FAULT);
  await toasts(page).getByRole('button', { name: 'Close' }).click();
  await expect(toasts(page)).toHaveCount(0);
  await page.getByRole('button', { name: 'Settings' }).click();
  expect(logged).toBe(1);
});

test('several calls that are refused alike are one toast', async ({ page, school }) => {
  await arrive(page, 'learner');
  school.refuse('Quorvel.ExternalLinkFetch', 'This link has moved', { lasting: true });
  await page.goto('/#!/links/list');
  await expect(toasts(page).first()).toContainText('reference');
  await page.waitForLoadState('networkidle');
  expect(school.calls.filter(({ method }) => method === 'Quorvel.ExternalLinkFetch').length).toBeGreaterThan(1);
  expect(await toasts(page).count()).toBe(1);
});

test('another learner is one load, and one message when it is refused', async ({ page, school }) => {
  const [isaac, amara] = school.school.learners;
  const loads = () => school.calls.filter(({ method }) => method === 'Quorvel.Personal').length;
  const switchLearner = async (from: string, to: string) => {
    await page.getByRole('button', { name: from }).press('Enter');
    await expect(page.getByRole('option').first()).toBeVisible();
    await page.keyboard.type(to);
    await expect(page.getByRole('option')).toHaveCount(1);
    await page.keyboard.press('Enter');
  };
  await arrive(page, 'employee', `/#!/student/${isaac.id}/account`);
  await expect(page.getByText('Date of birth')).toBeVisible();
  await switchLearner('Isaac Osei', 'amara o');
  await expect(page).toHaveURL(new RegExp(`/student/${amara.id}/account$`));
  await expect(page.getByText('Date of birth')).toBeVisible();
  expect(loads()).toBe(2);

  school.refuse('Quorvel.Personal', 'Not your learner', { lasting: true });
  await switchLearner('Amara Osei', 'kofi o');
  await expect(page).toHaveURL(/student\/\d+$/);
  await expect(toasts(page)).toContainText(['Not your learner']);
  expect(loads()).toBe(3);
});

test('being offline is told from the first second', async ({ page, context, expectError }) => {
  expectError(/ERR_INTERNET_DISCONNECTED|dynamically imported/);
  await page.goto('/');
  await page.getByLabel('Username').fill('parent');
  await context.setOffline(true);
  await page.getByLabel('Password').fill('any');
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  await expect(toasts(page)).toContainText(['You are offline']);

  // Whoever closes the message and presses again is told again.
  await toasts(page).getByRole('button', { name: 'Close' }).click();
  await expect(toasts(page)).toHaveCount(0);
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  await expect(toasts(page)).toContainText(['You are offline']);
});

test.describe('code that cannot be fetched', () => {
  test.beforeEach(async ({ page, expectError }) => {
    expectError(/Failed to load resource|dynamically imported/);
    // Else the dialogs would come before somebody opens them.
    await page.addInitScript(() => Object.defineProperty(navigator, 'connection', { value: { saveData: true } }));
    await arrive(page, 'learner');
    await page.waitForLoadState('networkidle');
  });

  test('is told for a page, and the next try works @phone', async ({ page, context }) => {
    await context.setOffline(true);
    await openTimetable(page);
    await expect(toasts(page)).toContainText(['Check your internet connection']);
    await context.setOffline(false);
    await openTimetable(page);
    await expect(page).toHaveTitle(/timetable/i);
  });

  test('is told for a dialog, and the next try works', async ({ page, context }) => {
    await context.setOffline(true);
    await openDialog(page);
    await expect(toasts(page)).toContainText(['Check your internet connection']);
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await context.setOffline(false);
    await openDialog(page);
    await expect(page.getByRole('dialog').getByLabel('Current password')).toBeVisible();
  });

  test('after a new release, a dialog opens once its toast has been tapped', async ({ page }) => {
    await release(page);
    await openDialog(page);
    await Promise.all([page.waitForEvent('load'), page.getByText('may have been updated').click()]);
    await openDialog(page);
    await expect(page.getByRole('dialog').getByLabel('Current password')).toBeVisible();
  });

  test('after a new release, the next try loads the client afresh on that page', async ({ page }) => {
    await release(page);
    await openTimetable(page);
    await expect(toasts(page)).toContainText(['may have been updated']);
    await openTimetable(page);
    await expect(page).toHaveTitle(/timetable/i);
  });
});

async function openDialog(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Change password' }).click();
}

test('the dialogs of a page are there when the network has gone', async ({ page, context, expectError }) => {
  expectError(/ERR_INTERNET_DISCONNECTED|dynamically imported/);
  await arrive(page, 'learner');
  await scriptsHaveCome(page);
  await context.setOffline(true);
  await openDialog(page);
  await expect(page.getByRole('dialog').getByLabel('Current password')).toBeVisible();
});

test('whoever signs in after a new release does so once', async ({ page, expectError }) => {
  expectError(/Failed to load resource|dynamically imported/);
  await page.goto('/');
  await expect(page.getByLabel('Username')).toBeVisible();
  await release(page);
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
});

test('a file that never comes starts the sign-in page afresh once only', async ({ page, client, expectError }) => {
  expectError(/Failed to load resource|dynamically imported/);
  let starts = 0;
  page.on('load', () => starts++);
  await page.goto('/');
  await page.route(fileOf(client, 'home'), (route) => route.fulfill({ status: 404 }));
  await signIn(page, 'parent');
  await expect(toasts(page)).toContainText(['may have been updated']);
  expect(starts).toBe(2);
});

test('header and menu come although their files are lost at first', async ({ page, client, expectError }) => {
  expectError(/Failed to load resource|dynamically imported/);
  await page.goto('/');
  for (const part of ['s-header', 'm-site'])
    await page.route(fileOf(client, part), (route) => route.abort(), { times: 1 });
  await signIn(page, 'parent');
  await expect(page.getByRole('button', { name: 'Settings' })).toBeVisible();
  await expect(homeMenu(page).getByRole('link', { name: 'Timetable' })).toBeVisible();
  await expect(toasts(page)).toHaveCount(0);
});

test("a child's name stands over her page although its file is lost at first @phone-only", async ({
  page,
  client,
  expectError,
}) => {
  expectError(/Failed to load resource|dynamically imported/);
  await page.route(fileOf(client, 'pr-user-selector'), (route) => route.abort(), { times: 1 });
  await arrive(page, 'parent', '/#!/absence-reporting');
  await expect(page.locator('pr-child-selector')).toContainText('Osei');
});

test("without the client's own scripts, or where they can't be read, a message offers another try", async ({
  page,
  expectError,
}) => {
  expectError(/Failed to load resource|^$/);
  const main = /\/main[^/]*\.js/;
  await page.route(main, (route) => route.fulfill({ contentType: 'text/javascript', body: '#' }), { times: 1 });
  await page.route(main, (route) => route.abort(), { times: 1 });
  await page.goto('/');
  await page.getByRole('button', { name: 'Try Again' }).click();
  await page.getByRole('button', { name: 'Try Again' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
});
