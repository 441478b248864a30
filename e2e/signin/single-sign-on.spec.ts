import { expect, homeMenu, playProductServers, test } from '../journey.ts';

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

test('a return to a server without a safe address is refused', async ({ page, school }) => {
  await page.goto('/#!/login?idp_token=ticket&server_url=http%3A%2F%2Felsewhere.example%2Fapi%2F');
  await expect(page.getByRole('alert')).toContainText('not safe');
  await expect(page.getByLabel('Username')).toBeVisible();
  expect(school.calls.map(({ method }) => method)).not.toContain('Quorvel.LoginFromIDP');
});
