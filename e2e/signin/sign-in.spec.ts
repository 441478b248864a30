import { arrive, expect, homeMenu, signIn, signOut, test } from '../journey.ts';
import { scriptsHaveCome } from '../scripts.ts';

test('a parent signs in, stays signed in over a reload, and signs out without leaving a trace @phone', async ({
  page,
}) => {
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Larkfield School' })).toBeVisible();
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
  // The way back does not lead to the sign-in page, which would end the session.
  await page.goBack();
  await page.goForward();
  await expect(homeMenu(page)).toBeVisible();
  await page.getByRole('button', { name: 'Amara' }).click();

  await page.reload();
  await expect(page.getByRole('link', { name: 'Ama Osei' })).toBeVisible();

  await signOut(page);
  await expect(page.getByLabel('Username')).toHaveValue('');
  const stored = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }));
  expect(stored).not.toMatch(/osei|[0-9a-f]{8}-[0-9a-f]{4}/i);
  await page.goBack();
  await expect(page.getByLabel('Username')).toBeVisible();

  await signIn(page, 'learner');
  await expect(page.getByRole('link', { name: 'Isaac Osei' })).toBeVisible();
  await expect(page.getByRole('group', { name: 'Children' })).toBeHidden();
});

test('on a phone held sideways the form is seen whole, and “Log out” can be reached', async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in', exact: true })).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 844, height: 340 });
  await signIn(page, 'employee');
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(page.locator('#user-menu')).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('a wrong password is told once, and the form stays for another try', async ({ page, school }) => {
  await page.goto('/');
  await signIn(page, 'parent', 'wrong');
  await expect(page.getByRole('alert')).toHaveCount(1);
  await expect(page.getByLabel('Username')).toHaveValue('parent');
  await expect(page.getByLabel('Password')).toHaveValue('wrong');

  school.delay('Quorvel.Login', 300);
  await page.getByLabel('Password').fill('demo-school');
  await page.getByRole('button', { name: 'Log in', exact: true }).dblclick();
  await expect(homeMenu(page)).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0, { timeout: 4000 });
  expect(school.calls.filter(({ method }) => method === 'Quorvel.Login')).toHaveLength(2);
});

test('an empty form says what is missing', async ({ page, school }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  await expect(page.getByText('Please fill in all the fields.')).toBeVisible();
  await expect(page.getByLabel('Username')).toBeFocused();
  expect(school.calls.map(({ method }) => method)).not.toContain('Quorvel.Login');
});

for (const [trouble, cause, told] of [
  ['an error page', 'fail', 'Unknown error'],
  ['half a reply', 'answer', 'Unknown error'],
  ['no answer', 'drop', "The school's server did not answer"],
] as const) {
  test(`a server with ${trouble} is told once, and the next try works`, async ({ page, school, expectError }) => {
    expectError(/Failed to load resource/);
    await page.goto('/');
    await page.getByLabel('Username').waitFor();
    if (cause === 'fail') school.fail('Quorvel.Login', 500);
    if (cause === 'answer') school.answer('Quorvel.Login', '{"jsonrpc": "2.0", "result": {"succ');
    if (cause === 'drop') school.drop('Quorvel.Login');
    await signIn(page, 'parent');
    await expect(page.getByRole('alert')).toHaveCount(1);
    await expect(page.getByRole('alert')).toContainText(told);
    await page.getByRole('button', { name: 'Log in', exact: true }).click();
    await expect(homeMenu(page)).toBeVisible();
  });
}

test('a server that says nothing for a minute is told, and the form stays', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await page.clock.install();
  await page.goto('/');
  school.delay('Quorvel.Login', 20_000);
  const asked = page.waitForRequest(/Quorvel.Login/);
  await signIn(page, 'parent');
  await asked;
  await page.clock.fastForward('01:01');
  await expect(page.getByRole('alert')).toContainText('took too long');
  await expect(page.getByLabel('Password')).toHaveValue('demo-school');
});

test('a name that looks like markup is shown as it is written', async ({ page, school }) => {
  const name = '<img src=x onerror=alert(1)>';
  school.school.name = name;
  for (const learner of school.school.learners) learner.surname = name;
  await page.goto('/');
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await signIn(page, 'learner');
  await expect(page.getByRole('link', { name: `Isaac ${name}` })).toBeVisible();
});

test('somebody who is offline is told so, and signs in once back', async ({ page, context, expectError }) => {
  expectError(/Failed to load resource/);
  await page.clock.install();
  await page.goto('/');
  await page.getByLabel('Username').waitFor();
  // A few seconds after the start the client has fetched what it needs to say anything at all.
  await page.clock.fastForward(5_000);
  await scriptsHaveCome(page);
  await context.setOffline(true);
  await signIn(page, 'parent');
  await expect(page.getByRole('alert')).toContainText('You are offline');
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  await expect(homeMenu(page)).toBeVisible();
});

test('the client asks before the session ends', async ({ page, school }) => {
  await page.clock.install();
  await page.goto('/');
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
  const question = page.getByRole('dialog', { name: 'Are you still there?' });

  school.clock = new Date(Date.now() + 19 * 60_000);
  await page.clock.fastForward('01:01');
  await question.waitFor();
  // Whoever presses Escape is still there.
  await page.keyboard.press('Escape');
  await expect(question).toBeHidden();
  await page.clock.fastForward('01:01');
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(question).toBeHidden();
  expect(school.calls.map(({ method }) => method)).toContain('Quorvel.Ping');

  school.clock = new Date(Date.now() + 38 * 60_000);
  await page.clock.fastForward('01:01');
  await question.getByRole('button', { name: 'No' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('a session that has ended leads back to the sign-in page', async ({ page, school, expectError }) => {
  expectError(/^You are not logged in/);
  await page.goto('/');
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
  school.clock = new Date(Date.now() + 60 * 60_000);
  await page.goto('/#!/account');
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(page.getByRole('alert')).toContainText('You are not logged in');
});

test('a bookmark opened by a stranger leads to the sign-in page, and an unknown address home', async ({ page }) => {
  await page.goto('/#!/registers');
  await signIn(page, 'employee');
  await expect(homeMenu(page)).toBeVisible();
  await page.goto('/#!/account');
  await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
  await page.goto('/#!/nowhere');
  await expect(page.getByRole('heading', { name: 'Home' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
});

test('a remembered school is offered the next time, until it is removed @phone', async ({ page, school }) => {
  await page.goto('/');
  await page.getByLabel('Remember me').check();
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('demo-school');
  await signOut(page);

  const remembered = page.getByRole('button', { name: 'Larkfield School Mrs Ama Osei', exact: true });
  const back = page.getByRole('button', { name: 'Back' });
  const logIn = async () => {
    await remembered.click();
    await expect(page.getByLabel('Username')).toHaveValue('parent');
    await expect(page.locator('[inert]')).toHaveCount(0);
    await page.getByLabel('Password').fill('demo-school');
    await page.getByRole('button', { name: 'Log in', exact: true }).click();
  };
  // Neither a school nor a sign-in that hangs stands in the way of the next try.
  school.delay('Quorvel.SchoolDetails', 50_000);
  await remembered.click();
  await page.getByRole('button', { name: 'Add' }).click();
  await back.click();
  school.delay('Quorvel.Login', 50_000);
  const sent = page.waitForRequest(/Quorvel.Login/);
  await logIn();
  await sent;
  await back.click();
  await logIn();
  await expect(homeMenu(page)).toBeVisible();
  await signOut(page);

  await page.getByRole('button', { name: 'Remove: Larkfield School' }).click();
  const question = page.getByRole('dialog', { name: 'Remove' });
  await expect(question).toContainText('Larkfield School, parent');
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('two taps on the forgotten password ask once', async ({ page, school }) => {
  await page.goto('/');
  school.delay('Quorvel.PasswordEmailResetEnabled', 300);
  await page.getByRole('button', { name: 'Forgot your password?' }).dblclick();
  await expect(page.getByRole('heading', { name: 'Reset password' })).toBeVisible();
  expect(school.calls.filter(({ method }) => method === 'Quorvel.PasswordEmailResetEnabled')).toHaveLength(1);
});

test('account data that fail leave no session behind for whoever comes next', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await page.goto('/');
  school.fail('Quorvel.LoginContext', 500);
  await signIn(page, 'employee');
  await expect(page.getByRole('alert')).toBeVisible();
  await expect.poll(() => school.calls.at(-1)!.method).toBe('Quorvel.Logout');
  await page.goto('/#!/learners');
  await page.reload();
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(page).toHaveURL(/login/);
});

test('a page that is loaded again and again on a slow line goes on with its session', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/account');
  school.delay('Quorvel.LoginContext', 400, { lasting: true });
  for (const pause of [100, 300, 500]) {
    // The page may be gone before it answers.
    await page.evaluate('location.reload()').catch(() => undefined);
    await page.waitForTimeout(pause);
  }
  await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
});

test('a lost answer to whose school it is brings no question for a code', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  school.fail('Quorvel.SchoolDetails', 500);
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Larkfield School' })).toBeVisible();

  school.fail('Quorvel.SchoolDetails', 500, { lasting: true });
  await page.reload();
  await expect(page.getByText("The school's server did not answer")).toBeVisible();
  school.behave();
  await page.getByRole('button', { name: 'Try again' }).click();
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
});
