import { expect, homeMenu, playProductServers, signIn, signOut, test } from '../journey.ts';

test.use({ multiSchool: true });

test.beforeEach(async ({ page, school }) => {
  await playProductServers(page, school);
  await page.goto(school.url);
});

test('a school is found by its code, and its pupil signs in there @phone', async ({ page, school }) => {
  await page.getByLabel('School code').fill('NOPE');
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByRole('alert')).toContainText('No school has this code');
  await expect(page.getByLabel('School code')).toHaveValue('NOPE');

  await page.getByLabel('School code').fill('OAK1');
  await page.getByRole('button', { name: 'Next' }).click();
  // The school's server lies outside the product's own domain.
  const question = page.getByRole('dialog', { name: "Go to your school's own page?" });
  await expect(question).toContainText(school.url);
  await question.getByRole('button', { name: 'No' }).click();
  await expect(page.getByRole('heading', { name: 'Larkfield School' })).toBeVisible();
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();

  await page.reload();
  await expect(page.getByRole('link', { name: 'Isaac Osei' })).toBeVisible();
  await signOut(page);
  await expect(page.getByLabel('School code')).toBeVisible();
});

test('a link with a school code leads to that school, also after signing out', async ({ page, school }) => {
  await page.goto(`${school.url}/#!/login?code=OAK1`);
  const staysHere = page.getByRole('dialog').getByRole('button', { name: 'No' });
  await staysHere.click();
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();
  await signOut(page);
  await staysHere.click();
  await expect(page.getByRole('heading', { name: 'Larkfield School' })).toBeVisible();
  await expect(page).toHaveURL(/code=OAK1/);
});
