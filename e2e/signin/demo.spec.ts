/*
 * Walks through the demo from the sign-in page and checks that it keeps apart from the real
 * school. The calls recorded by the school are the measure: hardly anything may reach it while the
 * demo runs, and a real login must reach it once the demo is left. Other tests look at what the
 * demo refuses to do and at the photos it shows.
 */
import { expect, homeMenu, signIn, signOut, test } from '../journey.ts';

for (const [role, person] of [
  ['Teacher', 'Helen Marsh'],
  ['Parent', 'Ama Osei'],
  ['Student', 'Isaac Osei'],
]) {
  // The role is in lower case for the title only; the button is found by the role as written, such
  // as "Teacher demo".
  test(`a newcomer tries the ${role.toLowerCase()} demo without a server @phone`, async ({ page, school }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'See the demo' }).click();
    // Forgets the calls made by opening the page, so that the list checked at the end begins with
    // the choice of a demo.
    school.calls.length = 0;
    await page.getByRole('button', { name: `${role} demo` }).click();
    await expect(homeMenu(page)).toBeVisible();
    await expect(page.getByRole('link', { name: person })).toBeVisible();

    await page.reload();
    await expect(page.getByRole('link', { name: person })).toBeVisible();
    await page.goto('/#!/account');
    await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
    await signOut(page);
    await expect(page.getByLabel('Username')).toBeVisible();
    // Through the reload, the account page and signing out, this one call is all the school may
    // see. A login or a request for data would make the list longer.
    expect(school.calls.map(({ method }) => method)).toEqual(['Quorvel.SchoolDetails']);
  });
}

test('what the demo cannot do is said, not passed over', async ({ page }) => {
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: 'Teacher demo' }).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Change password' }).click();
  await page.getByLabel('Current password').fill('demo-school');
  await page.getByLabel('New password').fill('another one');
  await page.getByLabel('Confirm').fill('another one');
  await page.getByRole('button', { name: 'Update' }).click();
  await expect(page.getByRole('alert')).toContainText("This can't be done in the demo");
});

test('leaving the demo by the Back button ends it', async ({ page, school }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'See the demo' }).click();
  // The demo's page must have come before going back, or the step back could start from the
  // sign-in page itself.
  await page.getByRole('button', { name: 'Teacher demo' }).waitFor();
  await page.goBack();
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
  // The home menu alone could also come from the demo; a login recorded by the school could not.
  expect(school.calls.map(({ method }) => method)).toContain('Quorvel.Login');
});

test('a learner opened in the demo has the face that the list showed @phone-only', async ({ page }) => {
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: 'Teacher demo' }).click();
  await homeMenu(page).getByRole('link', { name: 'Learners' }).click();
  await page.getByLabel("Learner's name").fill('Amara');
  const row = page.getByRole('listitem').filter({ hasText: 'Amara Osei' });
  // Until a photo has come, a stand-in shows that is the same for everybody.
  const reply = await page.evaluate(async () => (await fetch('jsons/Quorvel/Quorvel.LearnerPhotos.json')).json());
  // The file may hold the whole reply or only its result, and either is accepted. The id has to be
  // that of the learner searched for above.
  const { photo } = (reply.result ?? reply).learner_photos.find(({ id }: { id: string }) => id === '200002');
  const face = `data:image/png;base64,${photo}`;
  await expect(row.locator('img')).toHaveAttribute('src', face);
  await row.getByRole('button').click();
  await page.waitForURL(/student/);
  // The reload drops what the list had left in memory, so the learner's page has to find the same
  // photo by itself.
  await page.reload();
  await expect(page.locator('pr-student-selector img')).toHaveAttribute('src', face);
});
