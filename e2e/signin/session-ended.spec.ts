/*
 * Ends the session at awkward moments and checks that nothing typed or chosen is lost. Two clocks
 * are moved separately: the school's decides whether a session is still valid, and the browser's
 * sets off the page's regular reports. A refused call brings up a sign-in dialog over the page,
 * and after signing in there the call is made again or can be sent by hand. The number of recorded
 * calls tells a repeat from a loss or a double. A page that holds nothing goes to the ordinary
 * sign-in page instead.
 */
import { PASSWORD } from '../../demo-school/accounts.ts';
import { MONDAY, callsOf } from '../school.ts';
import { booking, cellOf, openGrid } from '../booking/grid-page.ts';
import { choose } from '../choose.ts';
import { type Page, arrive, expect, signIn, test } from '../journey.ts';
import { seeToast } from '../parts.ts';
import { lesson, save, toSummary } from '../registers/register-page.ts';
import { REPORT, fillReport } from '../schoolday/absence-pages.ts';

const sent = callsOf('Quorvel.');
/**
 * Found by its name, since the ordinary sign-in page has fields with the same labels.
 */
const form = (page: Page) => page.getByRole('dialog', { name: 'You have been logged out' });
/**
 * Works within the dialog only. The button's name is matched exactly because "Log in another way"
 * stands there too.
 */
async function signInAgain(page: Page, username: string, password = PASSWORD): Promise<void> {
  await form(page).getByLabel('Username').fill(username);
  await form(page).getByLabel('Password').fill(password);
  await form(page).getByRole('button', { name: 'Log in', exact: true }).click();
}

/**
 * Twenty hours after the start, long enough for the server to count the session as ended.
 */
const tomorrow = new Date(MONDAY.getTime() + 20 * 3_600_000);

// Both clocks start at the same moment, and the browser's is installed before a test opens its
// page.
test.beforeEach(async ({ page, school }) => {
  school.clock = MONDAY;
  await page.clock.install({ time: MONDAY });
});

test('an absence report outlives its session @phone', async ({ page, school, expectError }) => {
  expectError(/^You are not logged in|Failed to load resource/);
  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  const address = page.url();
  // Scripts are cut off only after the first Status call has gone out. From then on the dialog has
  // to come from what the browser has already loaded.
  await expect.poll(() => sent(school, 'Status')).not.toEqual([]);
  // A new release has replaced the client's files.
  await page.route('**/*.js', (route) => route.abort());
  school.clock = tomorrow;
  const send = page.getByRole('button', { name: 'Send' });
  await send.click();
  await expect(form(page).getByLabel('Username')).toHaveValue('parent');
  await expect(form(page).getByLabel('Password')).toBeFocused();
  // Neither Escape nor a change of address may close the dialog, as the next step signs in through
  // it.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await page.evaluate("location.hash = '#!/account'");
  await signInAgain(page, 'parent', 'wrong');
  await expect(form(page).getByLabel('Password')).toHaveAccessibleDescription(/./);
  // The password is right but the account is not the one whose report is on the page, so the
  // dialog must stay.
  await signInAgain(page, 'employee');
  await expect(form(page)).toContainText('another account');
  await signInAgain(page, 'parent');
  await expect(form(page)).toBeHidden();
  await page.unrouteAll();

  // The address changed behind the dialog has to be back, along with the words in the form.
  await expect(page).toHaveURL(address);
  await expect(page.getByLabel('Reason for absence')).toHaveValue('A high temperature');
  await send.click();
  await expect(page.getByText('absence is reported')).toBeVisible();
  // One that was refused, and one that was sent again by hand.
  expect(sent(school, 'ReportLearnerAbsence')).toHaveLength(2);
});

test('a regular report that finds the session ended covers an open dialog, and loses nothing', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/^You are not logged in|Failed to load resource/);
  await arrive(page, 'employee', '/#!/calendar');
  await page.getByRole('button', { name: 'Add event' }).click();
  const text = page.getByRole('dialog', { name: 'Add to calendar' }).getByLabel('Event');
  await text.fill('Half a sen');
  const question = page.getByRole('dialog', { name: 'Are you still there?' });
  // Nineteen minutes on, the session still lives, but the next regular report, within 61 seconds,
  // brings the question whether somebody is there.
  school.clock = new Date(MONDAY.getTime() + 19 * 60_000);
  await page.clock.fastForward('01:01');
  await expect(question.getByRole('button', { name: 'Yes' })).toBeFocused();
  school.clock = tomorrow;
  await page.clock.fastForward('20:00:00');
  await expect(form(page)).toBeVisible();
  // While the dialog is up, five minutes may pass without any call: the regular reports must pause
  // until somebody signs in.
  const calls = school.calls.length;
  await page.clock.fastForward('05:00');
  expect(school.calls).toHaveLength(calls);
  await signInAgain(page, 'employee');
  await expect(form(page)).toBeHidden();
  // The question is out of date after the new sign-in and must be gone, with the focus back in the
  // text and not on a button that no longer exists.
  await expect(question).toHaveCount(0);
  await expect(text).toHaveValue('Half a sen');
  await expect(text).toBeFocused();
  // The page may go on to the new day, but not from under the words.
  await page.clock.fastForward('01:01');
  await text.click();

  // Another twenty hours, forty from the start, so that the new session has ended as well.
  school.clock = new Date(tomorrow.getTime() + 20 * 3_600_000);
  await page.clock.fastForward('01:01');
  // This way leaves the page, so it first warns of the loss. Afterwards a different user may sign
  // in, which the dialog itself would refuse.
  await form(page).getByRole('button', { name: 'Log in another way' }).click();
  await expect(form(page)).toContainText('will be lost');
  await form(page).getByRole('button', { name: 'Yes' }).click();
  await signIn(page, 'learner');
  await expect(page.getByRole('link', { name: 'Isaac Osei' })).toBeVisible();
});

test('a choice that saves itself is sent once its user is signed in again', async ({ page, school, expectError }) => {
  expectError(/^You are not logged in|Failed to load resource/);
  await arrive(page, 'employee', '/#!/detentions/session/2');
  const learner = page.locator('t-detention-learners tbody tr').first();
  const name = await learner.locator('th bdi').innerText();
  school.clock = tomorrow;
  await choose(page, `Attended: ${name}`, 'Came late');
  await signInAgain(page, 'employee');
  await seeToast(page, 'Changes saved');
  // The choice may be drawn as a custom list or as the browser's own, so either kind of chosen
  // entry is looked for.
  await expect(learner.locator('.ng-value, option:checked')).toHaveText('Came late');
  // The refused call and its repeat. Nobody chose again, so the second was sent by the page
  // itself.
  expect(sent(school, 'DetentionSessionLearnerUpdate')).toHaveLength(2);
});

test('a booking that is on its way is made once its user is signed in again', async ({ page, school, expectError }) => {
  expectError(/^You are not logged in|Failed to load resource/);
  await openGrid(page, school);
  await cellOf(page, 'Camera kit', 'Period 3').click();
  await page.getByLabel('Information').fill('Portraits');
  school.clock = tomorrow;
  await page.getByRole('button', { name: 'Reserve', exact: true }).click();
  await signInAgain(page, 'employee');
  // The booking must be in the grid as one the user can remove, not merely as a message of
  // success.
  await expect(booking(page, 'Portraits')).toHaveClass(/_removable/);
  await expect(page.getByText('could not be made')).toHaveCount(0);
});

test('a register in which nobody has marked anything is saved once its teacher is signed in again', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/^You are not logged in|Failed to load resource/);
  await arrive(page, 'employee', '/#!/registers?date=2026-11-09');
  await lesson(page, '9X/Sc, Period 1').click();
  await toSummary(page).click();
  // Nothing else finds the session ended before.
  await page.route(/Quorvel\.Register$/, (route) => {
    school.clock = tomorrow;
    return route.fallback();
  });
  await save(page).click();
  await signInAgain(page, 'employee');
  await seeToast(page, 'Register saved');
  // The reading call met the ended session, so the write went out once, after the new sign-in.
  expect(sent(school, 'RegisterWrite')).toHaveLength(1);
});

test('a page that holds nothing gives way to the sign-in page, which says why', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/^You are not logged in|Failed to load resource/);
  await arrive(page, 'parent');
  school.clock = tomorrow;
  // The regular report finds the session ended. Nothing has been typed here, so no dialog is
  // needed to protect it.
  await page.clock.fastForward('01:01');
  await expect(page.getByLabel('Username')).toBeVisible();
  await expect(page.getByRole('alert')).toContainText('You have been logged out');
});

test('what only signed-in pages need comes also where the browser remembers that its file did not', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  // In Firefox a file that has failed once will always fail at the same address.
  await page.route('**/chunk-*.js', async (route) => {
    const response = await route.fetch({ url: route.request().url().replace('school.test', 'localhost') });
    if ((await response.text()).includes('logout_on_pause')) await route.abort();
    else await route.fulfill({ response });
  });
  await arrive(page, 'parent');
  // The Status call proves that the code in the aborted chunk has arrived by another address.
  await expect.poll(() => sent(school, 'Status')).not.toEqual([]);
});
