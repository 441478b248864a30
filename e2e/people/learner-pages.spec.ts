import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { MONDAY } from '../school.ts';

const AMARA = '200002';
const PHONE = { width: 390, height: 844 };
const SIDEWAYS = { width: 844, height: 390 };

const item = (page: Page, name: string) => homeMenu(page).getByRole('link', { name });
const card = (page: Page, name: string) => page.getByRole('contentinfo').getByRole('button', { name });
const wayOut = (page: Page) => page.locator('student').getByRole('button', { name: 'Main menu' });
const sent = (school: SchoolServer, method: string) =>
  school.calls.filter((call) => call.method === method).map(({ params }) => params);

const expectHerMenu = (page: Page) =>
  expect(item(page, 'Contacts')).toHaveAttribute('href', new RegExp(`/student/${AMARA}/contact$`));

async function openFromList(page: Page): Promise<void> {
  await arrive(page, 'employee', '/#!/learners');
  await page.getByLabel("Learner's name").fill('Amara');
  await page.getByRole('listitem').filter({ hasText: 'Amara Osei' }).getByRole('button').click();
}

test.beforeEach(({ school }) => {
  school.clock = MONDAY;
});

test('the first learner has her own menu though her code comes late, and home has not', async ({ page }) => {
  await page.route('**/*.js', async (route) => {
    const response = await route.fetch({ url: route.request().url().replace('school.test', 'localhost') });
    if ((await response.text()).includes('.student__back')) await new Promise((done) => setTimeout(done, 800));
    await route.fulfill({ response });
  });
  await openFromList(page);
  await expectHerMenu(page);
  await expect(page.getByRole('banner').getByRole('heading', { name: 'Learner', exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Home' }).click();
  await expect(item(page, 'Registers')).toBeVisible();
});

test('her menu outlasts turning the phone, and nothing covers it', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.setViewportSize(PHONE);
  await openFromList(page);
  await expectHerMenu(page);
  await page.setViewportSize(SIDEWAYS);
  await expect(page.locator('m-site._parked, m-site-mobile')).toHaveCount(0);
  await expectHerMenu(page);
  await expect(card(page, 'Messages')).toBeVisible();
  for (const name of await homeMenu(page).locator('.m-site__item-name').all()) {
    await name.click({ trial: true });
  }
  await page.setViewportSize(PHONE);
  await expectHerMenu(page);
});

test('Back and, soon after, Forward stay with her', async ({ page, school }) => {
  await arrive(page, 'employee');
  await item(page, 'Learners').click();
  await page.getByLabel("Learner's name").fill('Amara');
  await page.getByRole('listitem').filter({ hasText: 'Amara Osei' }).getByRole('button').click();
  await page.locator('student').waitFor({ state: 'attached' });
  await page.evaluate(async () => {
    history.back();
    await new Promise((done) => setTimeout(done, 400));
    history.forward();
    await new Promise((done) => addEventListener('hashchange', done));
  });
  // The circle takes clicks again when it has come to rest.
  await item(page, 'Contacts').click({ trial: true });
  await expectHerMenu(page);
  await page.goto(`/#!/student/${AMARA}/account`);
  await expect.poll(() => sent(school, 'Quorvel.Personal')).toMatchObject([{ learner_id: AMARA }]);
});

test('her page returns at once, and asks for nobody else, when Forward calls off a slow Back', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', '/#!/links/list');
  await page.goto(`/#!/student/${AMARA}/account`);
  await expect(page.locator('account')).toBeVisible();
  school.delay('Quorvel.ExternalLinks', 20_000);
  school.calls.length = 0;
  await page.goBack();
  await expect.poll(() => sent(school, 'Quorvel.ExternalLinks')).toHaveLength(1);
  await page.goForward();
  await expect
    .poll(() => sent(school, 'Quorvel.Personal'))
    .toContainEqual(expect.objectContaining({ learner_id: AMARA }));
  await expect(page.getByRole('button', { name: 'Amara Osei' })).toBeVisible();
  expect(sent(school, 'Quorvel.Personal').filter((params) => 'employee_id' in params)).toEqual([]);
});

test('a lesson card leads out of her pages, and lets her go', async ({ page, school }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await arrive(page, 'employee', `/#!/student/${AMARA}`);
  await card(page, 'Next lesson').click();
  await expect(page).toHaveURL(/#!\/timetable/);
  await item(page, 'Main menu').click();
  await expect(page).toHaveURL(/#!\/$/);
  await item(page, 'Registers').click();
  await expect.poll(() => sent(school, 'Quorvel.Registers')).not.toEqual([]);
  expect(JSON.stringify(sent(school, 'Quorvel.Registers'))).not.toContain(AMARA);
});

test('an item that is tapped while the page still leaves for home opens', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await arrive(page, 'employee', '/#!/learners');
  await item(page, 'Main menu').click();
  await item(page, 'Registers').click();
  await expect(page).toHaveURL(/#!\/registers/);
  await expect(item(page, 'Main menu')).toBeVisible();
});

test("from a child's view staff reach their messages, and their registers as themselves @translated", async ({
  page,
  school,
}) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await arrive(page, 'staffparent');
  const child = page.getByRole('group', { name: 'Children' }).getByRole('button').first();
  await child.click();
  await expect(item(page, 'Attendance')).toBeVisible();
  await card(page, 'Messages').click();
  await expect(page).toHaveURL(/communicator/);
  await page.goBack();
  await expect(item(page, 'Attendance')).toBeVisible();
  await expect(child).toHaveAttribute('aria-pressed', 'true');

  await page.goto('/#!/registers');
  await expect(child).toHaveAttribute('aria-pressed', 'false');
  await expect.poll(() => sent(school, 'Quorvel.Registers')).not.toEqual([]);
  const { personId } = school.school.accounts.find(({ username }) => username === 'staffparent')!;
  expect(sent(school, 'Quorvel.Registers')[0]).toMatchObject({ employee_id: personId });
});

test('the way out shows on her first page only, however that is reached', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await arrive(page, 'employee', `/#!/student/${AMARA}`);
  await item(page, 'Contacts').click();
  await expect(page).toHaveURL(/contact$/);
  await page.goBack();
  await expect(wayOut(page)).toBeVisible();
  await page.goForward();
  await expect(wayOut(page)).toBeHidden();

  school.fail('Quorvel.Personal', 500);
  await page.goto(`/#!/student/${AMARA}/account`);
  await expect(page).toHaveURL(new RegExp(`${AMARA}$`));
  await wayOut(page).click();
  await expect(item(page, 'Registers')).toBeVisible();
});

test('other learners are offered though her photo is refused', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  school.fail('Quorvel.LearnerPhotos', 500, { lasting: true });
  await arrive(page, 'employee', `/#!/student/${AMARA}`);
  await page.getByRole('button', { name: 'Amara Osei' }).press('Enter');
  await expect(page.getByRole('option')).toHaveCount(4);
});

test('a dialog that was opened in her pages goes with her', async ({ page }) => {
  await arrive(page, 'employee', '/#!/learners');
  await page.goto(`/#!/student/${AMARA}/account`);
  await expect(page.locator('account')).toBeVisible();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Change password' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
