import { arrive, expect, holdCall, homeMenu, signOut, test } from '../journey.ts';
import { button } from '../parts.ts';
import { REPORT } from '../schoolday/absence-pages.ts';

const leadingTo = (redirect: string) => ({ jsonrpc: '2.0', result: { success: true, details: { redirect } } });

test('nothing of the person shows while the sign-in page is still to come', async ({ page }) => {
  await arrive(page, 'employee', '/#!/learners');
  const learner = page.getByText('Abdullahi').first();
  await expect(learner).toBeVisible();
  await holdCall(page, 'Quorvel.SchoolDetails');
  await signOut(page);
  await expect(learner).toBeHidden();
  await expect(page.getByText('Helen')).toBeHidden();
});

test("the school's own page follows a sign-out, but only a page on the web", async ({ page, school }) => {
  await arrive(page, 'parent');
  school.answer('Quorvel.Logout', leadingTo('javascript:void(window.hasRun = true)'));
  await signOut(page);
  await expect(page.getByLabel('Username')).toBeVisible();
  expect(await page.evaluate(() => 'hasRun' in window)).toBe(false);

  await page.route('https://portal.test/**', (route) => route.fulfill({ body: 'Goodbye' }));
  await arrive(page, 'parent');
  school.answer('Quorvel.Logout', leadingTo('https://portal.test/bye'));
  await signOut(page);
  await expect(page).toHaveURL('https://portal.test/bye');
  await page.goBack();
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('a page that Back brings from memory is covered until its session is known to go on', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/502|not logged in/);
  await arrive(page, 'employee', '/#!/learners');
  const learner = page.getByText('Abdullahi').first();
  const cover = page.getByRole('dialog', { name: 'Loading' });
  const asked = () => school.calls.filter(({ method }) => method === 'Quorvel.Status').length;
  await expect(learner).toBeVisible();
  await expect.poll(asked).toBe(1);
  // A browser without a window keeps no page in memory, so it is told that it did.
  const turn = (event: string) =>
    page.evaluate((type) => void dispatchEvent(new PageTransitionEvent(type, { persisted: true })), event);

  await turn('pagehide');
  await expect(cover).toBeVisible();
  school.fail('Quorvel.Status', 502);
  await turn('pageshow');
  await expect(cover).toContainText('did not answer');
  await expect(cover).toHaveCount(0);
  await expect(learner).toBeVisible();
  expect(asked()).toBe(3);

  await turn('pagehide');
  const { sessions } = school.school;
  sessions.close(sessions.find(await page.evaluate(() => JSON.parse(sessionStorage['aToken'])))!);
  await turn('pageshow');
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(learner).toHaveCount(0);
});

test("the demo's address ends a school's session, which never goes on in the demo", async ({ page }) => {
  await arrive(page, 'employee');
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: 'Teacher demo' }).waitFor();
  await page.goBack();
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(homeMenu(page)).toBeHidden();
});

test('a slow sign-out covers the page, and one that fails gives it back as it was @phone', async ({ page, school }) => {
  await arrive(page, 'parent', REPORT);
  const text = page.getByLabel('Reason for absence');
  await text.fill('A high temperature');
  const leave = async () => {
    await signOut(page);
    await page.getByRole('dialog', { name: 'Unsaved changes' }).getByRole('button', { name: 'Yes' }).click();
  };
  school.refuse('Quorvel.Logout', 'Not now');
  await leave();
  await expect(page.getByRole('alert')).toContainText('Not now');
  await expect(text).toHaveValue('A high temperature');
  await text.fill('A cold');

  school.delay('Quorvel.Logout', 1500);
  await leave();
  await expect(page.getByRole('dialog', { name: 'Log out' })).toBeVisible();
  await expect(text.click({ trial: true, timeout: 500 })).rejects.toThrow();
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a phone that is put away signs out, but not while a file is picked @phone-only', async ({ page }) => {
  await page.addInitScript(() => {
    Object.assign(window, { phoneShell: { platformId: 'android' } });
    addEventListener('load', () => document.dispatchEvent(new Event('deviceready')));
  });
  await page.route(/Quorvel\.LoginContext/, async (route) => {
    const response = await route.fetch({ url: route.request().url().replace('school.test', 'localhost') });
    const body = (await response.text()).replace('"logout_on_pause":false', '"logout_on_pause":true');
    await route.fulfill({ response, body });
  });
  const putAway = () => page.evaluate(() => void document.dispatchEvent(new Event('pause')));
  await arrive(page, 'parent', REPORT);
  await page.getByLabel('Reason for absence').fill('A high temperature');
  const picking = page.waitForEvent('filechooser');
  await button(page, 'Attach files').click();
  const picker = await picking;
  await putAway();
  await picker.setFiles({ name: 'letter.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(10) });
  await expect(page.getByText('letter.pdf')).toBeVisible();
  await expect(page.getByLabel('Reason for absence')).toHaveValue('A high temperature');
  await putAway();
  await expect(page.getByLabel('School code')).toBeVisible();
});
