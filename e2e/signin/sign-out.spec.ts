import { arrive, expect, holdCall, homeMenu, signOut, test } from '../journey.ts';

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
});

test("the demo's address ends a school's session, which never goes on in the demo", async ({ page }) => {
  await arrive(page, 'employee');
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: 'Teacher demo' }).waitFor();
  await page.goBack();
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(homeMenu(page)).toBeHidden();
});
