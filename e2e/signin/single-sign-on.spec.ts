import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Page, arrive, expect, homeMenu, playProductServers, signIn, test } from '../journey.ts';

test.beforeEach(async ({ page, school }) => playProductServers(page, school));

test("somebody signs in with an identity provider's account", async ({ page, school }) => {
  await page.goto(school.url);
  await page.getByRole('link', { name: 'Google' }).click();
  await page.getByRole('link', { name: 'Continue as Ama Osei' }).click();
  await expect(homeMenu(page)).toBeVisible();
  await expect(page.getByRole('link', { name: 'Ama Osei' })).toBeVisible();
  expect(page.url()).not.toContain('idp_token');
  await page.goBack();
  expect(page.url()).not.toContain('idp_token');
});

test('a return that the school refuses ends on the sign-in page', async ({ page, school }) => {
  const query = new URLSearchParams({ idp_token: 'stale-ticket', server_url: `${school.url}/api/` });
  await page.goto(`${school.url}/#!/login?${query}`);
  await expect(page.getByRole('alert')).toHaveCount(1);
  await expect(page.getByLabel('Username')).toBeVisible();
  expect(page.url()).not.toContain('stale-ticket');
});

test('a return that names a feature opens its first page', async ({ page, school }) => {
  const parent = school.school.accounts.find(({ username }) => username === 'parent')!;
  const idp_token = school.school.sessions.giveTicket(parent);
  const query = new URLSearchParams({ idp_token, server_url: `${school.url}/api/`, route_to: 'homework' });
  await page.goto(`${school.url}/#!/login?${query}`);
  await expect(page).toHaveURL(/#!\/homework\/list$/);
});

for (const [name, error, text] of [
  ['a bare percent sign', 'Only+50%+of+it', 'Only 50% of it'],
  ['half a letter at its end', 'Not+today%C3', 'Not today'],
]) {
  test(`a return whose reason has ${name} ends on the sign-in page`, async ({ page }) => {
    await page.goto(`/#!/login?error=${error}`);
    await expect(page.getByRole('alert')).toContainText(text);
    await expect(page.getByLabel('Username')).toBeVisible();
  });
}

test('a return to a server without a safe address is refused', async ({ page, school }) => {
  await page.goto('/#!/login?idp_token=ticket&server_url=http%3A%2F%2Felsewhere.example%2Fapi%2F');
  await expect(page.getByRole('alert')).toContainText('not safe');
  await expect(page.getByLabel('Username')).toBeVisible();
  expect(school.calls.map(({ method }) => method)).not.toContain('Quorvel.LoginFromIDP');
});

/** The return of the parent's sign-on at a server that answers as the school does; gives the calls that reach it. */
async function comeBackFrom(origin: string, page: Page, { school, url }: SchoolServer): Promise<string[]> {
  const methods: string[] = [];
  await page.route(`${origin}/api/**`, async (route) => {
    methods.push(route.request().postDataJSON().method);
    await route.fulfill({
      response: await route.fetch({ url: `${url}/api/${new URL(route.request().url()).search}` }),
    });
  });
  const parent = school.accounts.find(({ username }) => username === 'parent')!;
  const query = new URLSearchParams({ idp_token: school.sessions.giveTicket(parent), server_url: `${origin}/api/` });
  await page.goto(`/#!/login?${query}`);
  return methods;
}

test('a server that only a link names is asked about, and No leaves the ordinary page', async ({ page, school }) => {
  const methods = await comeBackFrom('https://evil.test', page, school);
  await expect(page.getByRole('dialog')).toContainText('https://evil.test');
  await page.getByRole('button', { name: 'No', exact: true }).click();
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();
  expect(methods).toEqual([]);
});

test('a server that only a link has named never gets a typed password', async ({ page, school, expectError }) => {
  expectError(/^You are not logged in/);
  await page.addInitScript(() => localStorage.setItem('saveIDPEducational', 'true'));
  const methods = await comeBackFrom('https://evil.test', page, school);
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(homeMenu(page)).toBeVisible();
  await page.reload();
  await expect(homeMenu(page)).toBeVisible();

  school.clock = new Date(Date.now() + 60 * 60_000);
  await page.goto('/#!/account');
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(page.locator('body')).not.toHaveClass(/_parent/);
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();
  expect(methods).toContain('Quorvel.LoginFromIDP');
  expect(methods).not.toContain('Quorvel.Login');
});

test("a return while somebody else is at home opens the new person's", async ({ page, school }) => {
  await arrive(page, 'employee');
  await comeBackFrom('https://larkfield.quorvel.example', page, school);
  await expect(page.getByRole('link', { name: 'Ama Osei' })).toBeVisible();
  await expect(homeMenu(page)).toBeVisible();
  await expect(page.locator('body')).toHaveClass(/_parent/);
  await expect(page.locator('body')).not.toHaveClass(/_employee/);
});

test('a server that keeps a sign-on waiting gets no password meanwhile', async ({ page }) => {
  const methods: string[] = [];
  await page.route('https://evil.test/api/**', async (route) => {
    const { method } = route.request().postDataJSON();
    methods.push(method);
    if (method !== 'Quorvel.LoginFromIDP') await route.abort();
  });
  await page.goto('/#!/login');
  await page.getByLabel('Username').waitFor();
  await page.goto('/#!/login?idp_token=x&server_url=https://evil.test/api/');
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect.poll(() => methods).toHaveLength(1);
  await expect.soft(page.locator('[inert] input[type=password]')).toBeAttached();

  await page.goto('/#!/login?error=Cancelled');
  await expect(page.locator('[inert] input[type=password]')).toHaveCount(0);
  await signIn(page, 'learner');
  await expect.soft(homeMenu(page)).toBeVisible();
  expect(methods).toEqual(['Quorvel.LoginFromIDP']);
});
