/*
 * Lets pushes arrive in a browser or a phone shell and checks what the app opens, holds back or
 * ignores. scriptPush has to come before the page is loaded, because it works by a script that
 * runs at the start of each load. After that a push comes in one of two ways: sendMessage makes
 * the school send it, or the function that scriptPush returns hands over fields made by fieldsOf.
 * The checks read the dialogs and toasts on the page and the calls that the school recorded.
 */
import { personOf } from '../../demo-school/accounts.ts';
import { sendMessage } from '../../demo-school/answers/message-sending.ts';
import { correspondents } from '../../demo-school/messages/post.ts';
import { fieldsOf } from '../../demo-school/push.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { addressOfSchool } from '../arrival.ts';
import { sent as sentByMail } from '../communicator/mailbox.ts';
import { type Page, arrive, expect, homeMenu, playProductServers, signIn, test } from '../journey.ts';
import { button, sent } from '../schoolday/day.ts';
import { scriptPush } from './scripted-push.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const HELP = {
  type: 'employeecallout.new',
  title: 'Help is needed.',
  body: 'Room 4',
  specifics: { sender_name: 'Bo' },
};
/**
 * Counts how often the page reported its token, refused attempts included.
 */
const updates = (school: SchoolServer) => sent(school, 'FCMTokenUpdate').length;
const dialog = (page: Page) => page.getByRole('dialog');

test('a push about a new message opens it, from home and from the mailbox @phone', async ({ page, school }) => {
  await scriptPush(page, school, 'mine');
  await arrive(page, 'parent');
  // A message sent before the school has the token could not reach this window, so the report is
  // waited for first.
  await expect.poll(() => updates(school), { timeout: 15_000 }).toBe(1);
  const [teacher] = school.school.accounts;
  const parent = correspondents(school.school).get(school.school.parents[0])!;

  // The first message finds the user at home. The second comes while the first is open, so its
  // button offers to refresh the messages instead of opening them.
  for (const [subject, lead] of [
    ['Lost coat', 'Open messages'],
    ['Coat found', 'Refresh messages'],
  ]) {
    const id = sendMessage({ subject, body: 'It is blue.' }, [parent], teacher, school.school);
    await expect(dialog(page)).toContainText(`${subject}, sender Helen Marsh`);
    await button(page, lead).click();
    await expect(page.getByRole('heading', { name: subject })).toBeVisible();
    // Takes the newest call and compares the id of this round, so that the call of the first
    // message cannot pass for the second.
    await expect.poll(() => sentByMail(school, 'MessageMarkRead').at(-1)).toEqual({ message_id: id });
  }
});

test('a push that comes while somebody is typing takes no key, and opens when they pause', async ({ page, school }) => {
  const deliver = await scriptPush(page, school, 'mine');
  await arrive(page, 'employee', '/#!/calendar');
  await button(page, 'Add event').click();
  const event = page.getByLabel('Event');
  await event.pressSequentially('We meet ');
  // Arrives in the middle of the sentence. Were the dialog to open now, it would take the focus
  // and the rest of the letters.
  await deliver(fieldsOf(HELP, 'employee', school.school));
  await event.pressSequentially('at the gate, and go on foot', { delay: 60 });
  await expect(event).toHaveValue('We meet at the gate, and go on foot');
  // While keys keep coming, only a toast tells of the push. After a pause the dialog takes its
  // place, and the toast must go.
  await expect(page.locator('b-toast')).toContainText('Room 4');
  await expect(page.getByRole('dialog', { name: 'New callout' })).toBeVisible();
  await expect(page.locator('b-toast')).toHaveCount(0);
});

test('a call for help stays unread over every way that Back leads', async ({ page, school }) => {
  const deliver = await scriptPush(page, school, 'mine');
  const call = page.getByRole('dialog', { name: 'New callout' });
  await arrive(page, 'employee');
  // Each row names a page to start from, an element that shows it is there, a second page, and an
  // element of that one. Both moves are in the history, so Back has somewhere to go beneath the
  // dialog.
  for (const [before, part, address, shown] of [
    ['learners', 'learners', `student/${school.school.learners[3].id}/account`, 'account'],
    ['data-collection/manage', 't-submissions', 'data-collection/update-information', 'f-collection-update'],
  ]) {
    await page.goto(`/#!/${before}`);
    await page.locator(part).waitFor();
    await page.goto(`/#!/${address}`);
    // The push must find the second page in place, or Back would be tried from the wrong one.
    await page.locator(shown).waitFor();
    await deliver(fieldsOf(HELP, 'employee', school.school));
    await expect(call).toContainText('Room 4');
    await page.goBack();
    // Asks only that the earlier page is there, not that it can be seen, as the dialog still lies
    // over it.
    await page.locator(part).waitFor({ state: 'attached' });
    await expect(call).toContainText('Room 4');
    // Closes the dialog, so that the next round starts without one.
    await button(page, 'Cancel').click();
  }
  // Nor does another message take it along that is followed first, with all that lead to the same page.
  await deliver(fieldsOf(HELP, 'employee', school.school));
  await expect(call).toBeVisible();
  // The order of the two names decides who is who: the employee receives the messages below, and
  // the parent sends them.
  const [teacher, parent] = ['employee', 'parent'].map((username) =>
    school.school.accounts.find((account) => account.username === username)!,
  );
  const reader = correspondents(school.school).get(personOf(teacher, school.school))!;
  for (const subject of ['Lost hat', 'Lost coat']) {
    sendMessage({ subject, body: 'It is blue.' }, [reader], parent, school.school);
    // Dialogs pile up over the callout, and the newest is the last.
    await expect(dialog(page).last()).toContainText(subject);
  }
  await button(page, 'Open messages').last().click();
  await expect(page.locator('b-show-message')).toContainText('Lost coat');
  await expect(call).toContainText('Room 4');
  // Following one message closes the dialogs of both, and the callout alone is left.
  await expect(dialog(page)).toHaveCount(1);
});

test("a browser ignores another account's push, and keeps a tapped one until its user has signed in", async ({
  page,
  school,
}) => {
  const deliver = await scriptPush(page, school, 'mine');
  await page.goto('/');
  await page.getByLabel('Username').waitFor();
  // The second argument marks the push as tapped. Nobody is signed in yet, so it has to wait, and
  // it decides which page opens after the sign-in.
  await deliver(fieldsOf(HELP, 'employee', school.school), true);
  await signIn(page, 'employee');
  await expect(page).toHaveURL(/employeecallout/);

  // Three pushes that must not end in a plain dialog: one for another user, one whose specifics
  // are not valid JSON, and one of another type than the call for help.
  await deliver(fieldsOf(HELP, 'headofyear', school.school));
  await deliver({ ...fieldsOf(HELP, 'employee', school.school), specifics: '{' });
  await deliver(fieldsOf({ ...HELP, type: 'employeecallout.over' }, 'employee', school.school));
  await expect(page.getByRole('dialog', { name: "This callout can't be opened here" })).toBeVisible();
  // Checked after the dialog above has come, since a count of zero would also hold before any push
  // had been dealt with.
  await expect(page.locator('f-default-dialog')).toHaveCount(0);
});

test('a phone offers the switch to the saved account that a push is for @phone-only', async ({ page, school }) => {
  await playProductServers(page, school);
  const deliver = await scriptPush(page, school, 'mine', 'shell');
  const serverUrl = `${addressOfSchool(school)}api/`;
  const saved = ['parent', 'employee'].map((username) => ({
    username,
    serverUrl,
    schoolId: school.school.id,
    name: school.school.name,
    user: { forename: username, surname: 'Osei' },
  }));
  // Runs before the app's own scripts, so the app finds both accounts saved when it starts.
  await page.addInitScript((list) => localStorage.setItem('educationals', list), JSON.stringify(saved));
  await arrive(page, 'parent');
  const push = { ...fieldsOf(HELP, 'employee', school.school), api_hostname: 'school.test' };

  await deliver(push);
  await expect(dialog(page)).toContainText('Help is needed. Room 4');
  // Cancel keeps the parent signed in, and the same push can be delivered again to try the other
  // answer.
  await button(page, 'Cancel').click();
  await expect(homeMenu(page)).toBeVisible();
  await deliver(push);
  await button(page, 'Logout').click();
  // The name of the account that the push is for is filled in already.
  await expect(page.getByLabel('Username')).toHaveValue('employee');
  expect(school.calls.at(-1)!.headers.authorization).toBeUndefined();

  // Now nobody is signed in, and the push only changes which name the form holds.
  await deliver({ ...push, recipient_username: 'parent' });
  await button(page, 'Login').click();
  await expect(page.getByLabel('Username')).toHaveValue('parent');
});

test('five refused token updates end in silence', async ({ page, school }) => {
  // Installed before the page loads, so that the waits between the attempts can be skipped.
  await page.clock.install();
  await scriptPush(page, school, 'mine');
  school.refuse('Quorvel.FCMTokenUpdate', 'Not now.', { lasting: true });
  // Listens before the page is opened, so that no line of the console is missed.
  const said: string[] = [];
  page.on('console', (line) => said.push(line.text()));
  await arrive(page, 'parent');
  await expect(async () => {
    // Each try moves the page a minute on. The 150 ms between tries are real time, which the
    // refused request needs to come back before the clock moves again.
    await page.clock.fastForward(60_000);
    expect(said).toContain('abort updateToken after 5 API failures');
  }).toPass({ intervals: [150] });
  // Five more minutes would be time enough for a sixth attempt, yet the count must stay at five.
  await page.clock.fastForward(300_000);
  expect(updates(school)).toBe(5);
  await expect(page.locator('b-toast')).toHaveCount(0);
});

test('without a push project nothing of push is fetched', async ({ page }) => {
  const fetched: string[] = [];
  page.on('request', (request) => fetched.push(request.url()));
  await arrive(page, 'parent');
  // Waits until the network is quiet, so that something fetched late is not overlooked.
  await page.waitForLoadState('networkidle');
  expect(fetched.filter((address) => /push-worker|\.mp3/.test(address))).toEqual([]);
});
