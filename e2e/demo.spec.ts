/*
 * Tries the demo as a newcomer would, and checks by the recorded calls that it runs without the
 * school's server until a real login follows.
 */
import { expect, homeMenu, signOut, test } from './journey.ts';

for (const [role, person] of [
  ['Teacher', 'Helen Marsh'],
  ['Parent', 'Ama Osei'],
  ['Student', 'Isaac Osei'],
]) {
  test(`a newcomer tries the ${role.toLowerCase()} demo without a server`, async ({ page, school }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'See the demo' }).click();
    // Forgets the calls made while the login page loaded, so that only those of the demo are
    // counted.
    school.calls.length = 0;
    await page.getByRole('button', { name: `${role} demo` }).click();
    await expect(homeMenu(page)).toBeVisible();
    await expect(page.getByRole('link', { name: person })).toBeVisible();

    // The demo has to outlive a reload: the same person is still logged in.
    await page.reload();
    await page.getByRole('link', { name: person }).click();
    await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
    await signOut(page);
    await expect(page.getByLabel('Username')).toBeVisible();
    // From entering the demo to signing out, this one call is all that may reach the server.
    expect(school.calls.map(({ method }) => method)).toEqual(['Quorvel.SchoolDetails']);
  });
}

test('leaving the demo by the Back button ends it', async ({ page, school }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'See the demo' }).click();
  await page.getByRole('button', { name: 'Teacher demo' }).waitFor();
  // Back must end the demo, or the login that follows would be answered by it and never reach the
  // server.
  await page.goBack();
  await page.getByLabel('Username').fill('parent');
  await page.getByLabel('Password').fill('demo-school');
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  await expect(homeMenu(page)).toBeVisible();
  expect(school.calls.map(({ method }) => method)).toContain('Quorvel.Login');
});
