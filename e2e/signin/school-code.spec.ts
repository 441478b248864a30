/*
 * Starts where no school is chosen yet and reaches one by typing its code or by a link that holds
 * the code. Before each test the product's servers are played and the start page is opened. The
 * tests then check which school the page settles on after a reload, a detour, a failed sign-on or
 * signing out. A typed code is forgotten on signing out, while one from a link stays in force.
 */
import { expect, homeMenu, playProductServers, signIn, signOut, test } from '../journey.ts';
import { seeToast } from '../parts.ts';

test.use({ multiSchool: true });

// The played servers come first, so that they can answer what the page asks for as it loads.
test.beforeEach(async ({ page, school }) => {
  await playProductServers(page, school);
  await page.goto(school.url);
});

test('a school is found by its code, and its pupil signs in there @phone', async ({ page }) => {
  await page.getByLabel('School code').fill('NOPE');
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByRole('alert')).toContainText('No school has this code');
  // The refused code stays in the field, to be corrected rather than typed anew.
  await expect(page.getByLabel('School code')).toHaveValue('NOPE');

  await page.getByLabel('School code').fill('OAK1');
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByRole('heading', { name: 'Larkfield School' })).toBeVisible();
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();

  await page.reload();
  await expect(page.getByRole('link', { name: 'Isaac Osei' })).toBeVisible();
  await signOut(page);
  await expect(page.getByLabel('School code')).toBeVisible();
});

test('a link with a school code leads to that school, whichever way one comes back', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/^You are not logged in/);
  // As some mail programs write it.
  await page.goto(`${school.url}/#%21/login?code=OAK1`);
  // Checks the address as well as the heading: the code has to be there still, or a reload or
  // bookmark would lose the school.
  const findsSchool = async () => {
    await expect(page.getByRole('heading', { name: 'Larkfield School' })).toBeVisible();
    await expect(page).toHaveURL(/code=OAK1/);
  };
  await findsSchool();
  for (const elsewhere of ['See the demo', 'Forgot your password?']) {
    await page.getByRole('button', { name: elsewhere }).click();
    await page.getByRole('button', { name: 'Back' }).click();
    await findsSchool();
  }
  // A single sign-on that has failed names no school.
  const refused = new URLSearchParams({ idp_token: 'stale-ticket', server_url: `${school.url}/api/` });
  // The second entry is an object that becomes a query string within the address, hence the
  // String() around the reason, which may be of either type. Neither address holds a code, so the
  // page must put it back by itself.
  for (const [end, reason] of [
    ['error=Unknown+account', 'Unknown account'],
    [refused, ''],
  ]) {
    await page.goto(`${school.url}/#!/login?${end}`);
    await seeToast(page, String(reason));
    await findsSchool();
  }
  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();
  await page.reload();
  await expect(homeMenu(page)).toBeVisible();
  await signOut(page);
  await findsSchool();

  await signIn(page, 'learner');
  await expect(homeMenu(page)).toBeVisible();
  const { sessions } = school.school;
  // Ends the session on the server alone. The browser keeps its token, read here from session
  // storage, and learns of the end only when a call is refused.
  sessions.close(sessions.find(await page.evaluate(() => JSON.parse(sessionStorage['aToken'])))!);
  await page.goto(`${school.url}/#!/account`);
  await findsSchool();
});

test('a second school can be added after signing out of one that has a server to itself', async ({ page, school }) => {
  // It lies outside the product's own domain.
  const server = 'https://larkfield.example/api/';
  const establishment = { id: school.school.id, name: 'Larkfield School' };
  const reply = (result: object) => ({ jsonrpc: '2.0', result: { success: true, ...result } });
  // Plays the school's own server by passing its calls, with their query, to the test's school.
  // Only the reply to SchoolDetails gets another body, which names the establishment that the code
  // leads to.
  await page.route(`${server}**`, async (route) => {
    const isDetails = route.request().postDataJSON().method === 'Quorvel.SchoolDetails';
    const response = await route.fetch({ url: `${school.url}/api/${new URL(route.request().url()).search}` });
    await route.fulfill(isDetails ? { response, json: reply({ establishment }) } : { response });
  });
  school.answer('School.FromCode', reply({ school: { server, school_id: establishment.id } }));
  await page.getByLabel('School code').fill('OWN1');
  await page.getByRole('button', { name: 'Next' }).click();
  const question = page.getByRole('dialog', { name: "Go to your school's own page?" });
  await expect(question).toContainText('your password goes to https://larkfield.example too');
  // Declining keeps the sign-in on this page instead of moving to the school's own, and signing
  // out must then lead back to the code field.
  await question.getByRole('button', { name: 'No' }).click();
  await signIn(page, 'learner');
  await signOut(page);
  await expect(page.getByLabel('School code')).toBeVisible();
});

test('a good code whose school is silent says so', async ({ page, school }) => {
  await expect(page.getByRole('heading', { name: 'Quorvel' })).toBeVisible();
  await page.getByLabel('School code').fill('OAK1');
  // Set only now, so that the refusal meets the call that follows a good code. The message must
  // then blame the server, not the code.
  school.refuse('Quorvel.SchoolDetails', 'Closed for the night');
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByRole('alert')).toContainText("the school's server did not answer");
});
