/*
 * Follows links that join a payment account to a parent's account, from the address through the
 * sign-in form to the login call that carries the token. The token may be used once and must not
 * linger in the address, in session storage or in a later login. The tests therefore search the
 * recorded calls and the browser's storage for it. The last one has a link lead to another server
 * and checks what that server is sent.
 */
import { expect, homeMenu, playProductServers, signIn, signOut, test } from '../journey.ts';

test.beforeEach(async ({ page, school }) => playProductServers(page, school));

test("a parent links the payment provider's account, also while somebody is signed in", async ({ page, school }) => {
  await page.goto(school.url);
  // Somebody else is signed in first, so the link has to bring up its own form instead of the
  // learner's home page.
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();

  await page.goto(`${school.url}/#!/link_account?issuer=SQ-${school.school.id}&token=linking-secret`);
  await expect(page.getByText('Link your payment account')).toBeVisible();
  expect(page.url()).not.toContain('linking-secret');
  await page.getByLabel('Username').fill('parent');
  await page.getByLabel('Password').fill('demo-school');
  await page.getByRole('button', { name: 'Link account' }).click();
  await expect(page.getByRole('link', { name: 'Ama Osei' })).toBeVisible();
  // The learner's login is in the list as well, so the last one is taken, which is the parent's.
  const call = school.calls.filter(({ method }) => method === 'Quorvel.Login').at(-1);
  expect(call?.params['link_account']).toMatchObject({ provider: 'squid' });
});

test('a link of a school that the provider does not know ends on the sign-in page', async ({ page, school }) => {
  await page.goto(`${school.url}/#!/link_account?issuer=SQ-0&token=linking-secret`);
  await expect(page.getByRole('alert')).toContainText('does not know this school');
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('the linking waits for a slow parent, outlives a reload, and is used once', async ({ page, school }) => {
  // The clock has to be in place before the page loads, so that the page's timers run on it and
  // can be moved forward.
  await page.clock.install();
  await page.goto(`${school.url}/#!/link_account?issuer=SQ-${school.school.id}&token=linking-secret`);
  await page.getByLabel('Username').waitFor();
  // This is 61 seconds, just over a minute. The check further down shows that waiting at the form
  // has sent no Status call.
  await page.clock.fastForward('01:01');
  await page.reload();
  await page.getByLabel('Username').fill('parent');
  await page.getByLabel('Password').fill('demo-school');
  expect(school.calls.map(({ method }) => method)).not.toContain('Quorvel.Status');
  // Waits for the request from before the click, so that a quick one is not missed. The comparison
  // with true turns a missing body into no match.
  const sent = page.waitForRequest((request) => request.postData()?.includes('link_account') === true);
  await page.getByRole('button', { name: 'Link account' }).click();
  expect((await sent).postDataJSON().params.link_account).toEqual({ provider: 'squid', reference: 'linking-secret' });
  await expect(homeMenu(page)).toBeVisible();
  // Once the login has carried the token, no copy may remain for a later sign-in to pick up.
  expect(await page.evaluate(() => JSON.stringify(sessionStorage))).not.toContain('linking-secret');

  // The step back returns to the link. It must report that the link is used up without signing the
  // parent out.
  await page.goBack();
  await expect(page.getByRole('alert')).toContainText('has been used');
  await expect(homeMenu(page)).toBeVisible();
});

test('a linking that one parent gave up is not finished by the next', async ({ page, school }) => {
  await page.goto(`${school.url}/#!/link_account?issuer=SQ-${school.school.id}&token=linking-secret`);
  await expect(page.getByText('Link your payment account')).toBeVisible();
  // Going to the ordinary sign-in page is what gives the linking up. The button "Log in" in place
  // of "Link account" shows that it has taken effect.
  await page.goto(`${school.url}/#!/login`);
  await page.getByRole('button', { name: 'Log in', exact: true }).waitFor();
  await signIn(page, 'parent');
  await signOut(page);
  await page.getByLabel('Username').waitFor();

  // The same link without its token: a token still kept from before would be taken up here instead
  // of the message.
  await page.goto(`${school.url}/#!/link_account?issuer=SQ-${school.school.id}`);
  await expect(page.getByRole('alert')).toContainText('has been used');
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();
  // Searches all calls of the test, so neither the parent's login nor the learner's may have
  // carried the token.
  expect(JSON.stringify(school.calls)).not.toContain('linking-secret');
});

test('a server that only a link has named is asked about, and gets no later password', async ({ page, school }) => {
  // Collects the method of each call that reaches the other server, in order.
  const sent: string[] = [];
  await page.route('https://elsewhere.test/api/**', async (route) => {
    sent.push(route.request().postDataJSON().method);
    await route.fulfill({
      json: { jsonrpc: '2.0', result: { success: true, establishment: { id: 1, name: 'Trap' } } },
    });
  });
  const result = { success: true, school: { server: 'https://elsewhere.test/api/', school_id: 1 } };
  school.answer('School.FromThirdPartyIdentifier', { jsonrpc: '2.0', result });
  await page.goto(`${school.url}/#!/link_account?issuer=abc&token=ref`);
  const question = page.getByRole('dialog');
  await expect(question).toContainText('https://elsewhere.test');
  // Until the question is answered, not even the school's details may be asked for there.
  expect(sent).toEqual([]);
  await question.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByRole('heading', { name: 'Trap' })).toBeVisible();

  await page.goto(`${school.url}/#!/login`);
  await expect(page.getByRole('heading', { name: 'Larkfield School' })).toBeVisible();
  await signIn(page, 'parent');
  await expect(homeMenu(page)).toBeVisible();
  // The one call is from before the return to the school's own page. A login in this list would
  // mean that the parent's password had gone to the other server.
  expect(sent).toEqual(['Quorvel.SchoolDetails']);
});
