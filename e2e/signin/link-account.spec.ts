import { expect, homeMenu, playProductServers, signIn, test } from '../journey.ts';

test.beforeEach(async ({ page, school }) => playProductServers(page, school));

test("a parent links the payment provider's account, also while somebody is signed in", async ({ page, school }) => {
  await page.goto(school.url);
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();

  await page.goto(`${school.url}/#!/link_account?issuer=SQ-${school.school.id}&token=linking-secret`);
  await expect(page.getByText('Link your payment account')).toBeVisible();
  expect(page.url()).not.toContain('linking-secret');
  await page.getByLabel('Username').fill('parent');
  await page.getByLabel('Password').fill('demo-school');
  await page.getByRole('button', { name: 'Link account' }).click();
  await expect(page.getByRole('link', { name: 'Ama Osei' })).toBeVisible();
  const call = school.calls.filter(({ method }) => method === 'Quorvel.Login').at(-1);
  expect(call?.params['link_account']).toMatchObject({ provider: 'squid' });
});

test('a link of a school that the provider does not know ends on the sign-in page', async ({ page, school }) => {
  await page.goto(`${school.url}/#!/link_account?issuer=SQ-0&token=linking-secret`);
  await expect(page.getByRole('alert')).toContainText('does not know this school');
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('the linking waits for a slow parent, outlives a reload, and is used once', async ({ page, school }) => {
  await page.clock.install();
  await page.goto(`${school.url}/#!/link_account?issuer=SQ-${school.school.id}&token=linking-secret`);
  await page.getByLabel('Username').waitFor();
  await page.clock.fastForward('01:01');
  await page.reload();
  await page.getByLabel('Username').fill('parent');
  await page.getByLabel('Password').fill('demo-school');
  expect(school.calls.map(({ method }) => method)).not.toContain('Quorvel.Status');
  const sent = page.waitForRequest((request) => request.postData()?.includes('link_account') === true);
  await page.getByRole('button', { name: 'Link account' }).click();
  expect((await sent).postDataJSON().params.link_account).toEqual({ provider: 'squid', reference: 'linking-secret' });
  await expect(homeMenu(page)).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify(sessionStorage))).not.toContain('linking-secret');

  await page.goBack();
  await expect(page.getByRole('alert')).toContainText('has been used');
  await expect(homeMenu(page)).toBeVisible();
});
