/*
 * Plays through reading mail as parent, teacher and student: opening, downloading, replying,
 * archiving, logging, stopping a message and looking into other mailboxes. The helpers find rows
 * and the open message in the page, while `sent` shows which calls reached the school, so a test
 * can tell what was done from what was merely displayed. Refusals and lost answers are set up just
 * before the press they are meant for, and the press after that is expected to succeed. Phone runs
 * differ, as list and message take turns there instead of standing side by side.
 */
import { readFileSync } from 'node:fs';
import { messages } from '../../demo-school/messages/past-messages.ts';
import { MARKUP } from '../../demo-school/server/moods.ts';
import { followRequests } from '../every-page/faults.ts';
import { type Page, arrive, expect, holdCall, homeMenu, loseAnswer, test } from '../journey.ts';
import { pressAndAgree } from '../parts.ts';
import { MONDAY } from '../school.ts';
import { MAILBOX, sent } from './mailbox.ts';
import { button, send } from './writing.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const rows = (page: Page) => page.locator('l-messages').getByRole('button');
/**
 * Matches any part of a row's text, its state included, so it can stand for several rows, as with
 * 'Not read yet'.
 */
const row = (page: Page, text: string) => rows(page).filter({ hasText: text });
const message = (page: Page) => page.locator('b-show-message');
/**
 * The app's own button, as distinct from `page.goBack()`, which uses the browser's history.
 */
const back = (page: Page) => page.locator('s-header').getByRole('button', { name: 'Back' }).click();

/** On a phone it lies over the buttons. */
const dismiss = (page: Page, text: string) =>
  page.locator('b-toast', { hasText: text }).getByRole('button', { name: 'Close', exact: true }).click();

async function download(page: Page, name: string): Promise<void> {
  // The wait starts together with the click, since a download that began before anyone listened
  // would be missed.
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    message(page).getByRole('button', { name }).click(),
  ]);
  expect(file.suggestedFilename()).toBe(name);
  // Read as latin1, each byte becomes one character, so binary content can't spoil the check of
  // the opening signature.
  expect(readFileSync(await file.path(), 'latin1')).toMatch(/^%PDF/);
}

test('a parent reads, opens a file and replies, and the teacher gets it @phone', async ({
  page,
  school,
  isMobile,
  alsoArrive,
}) => {
  // Set before the page arrives, so that the message is loaded with an address for replies that
  // differs from the sender's own.
  messages(school.school).find(({ subject }) => subject.startsWith('Trip to the'))!.replyTo = 'trips@school.example';
  await arrive(page, 'parent', MAILBOX);
  // The phone starts with the list alone. Opening a message hides the rows, and both ways back,
  // the browser's and the app's, must return focus to the row it was opened from.
  if (isMobile) {
    await expect(row(page, 'Trip to the')).toContainText('Not read yet');
    await row(page, 'Trip to the').click();
    await expect(rows(page)).toHaveCount(0);
    await page.goBack();
    await expect(row(page, 'Trip to the')).toBeFocused();
    await page.goForward();
    await expect(message(page)).toContainText('Trip to the');
    await back(page);
    await expect(row(page, 'Trip to the')).toBeFocused();
    await expect(page).toHaveURL(/mailbox$/);
  }
  // On a wide screen nothing has been pressed yet: the first message opens by itself and counts as
  // read. On a phone it has been opened twice by now, and still just one call may have gone out.
  await expect(row(page, 'Trip to the')).not.toContainText('Not read yet');
  expect(sent(school, 'MessageMarkRead')).toHaveLength(1);

  await row(page, 'The library').click();
  await expect(message(page).getByRole('link')).toHaveAttribute('target', '_blank');
  await expect(button(page, 'Reply')).toBeDisabled();
  if (isMobile) await back(page);

  await row(page, 'Trip to the').click();
  // The refusal uses up one attempt. The same button must then fetch the file without a reload.
  school.refuse('Communicator.AttachmentFetch', 'The cupboard is locked.');
  await message(page).getByRole('button', { name: 'Science museum trip.pdf' }).click();
  await expect(page.getByText('The cupboard is locked.')).toBeVisible();
  await download(page, 'Science museum trip.pdf');

  await expect(button(page, 'Reply')).toBeInViewport();
  await button(page, 'Reply').click();
  await expect(page.locator('f-send')).toContainText(/\w \(trips@school.example\)/);
  // The `<ten` looks like the start of a tag. It must reach the teacher as typed, neither dropped
  // nor taken for markup.
  await page.getByLabel('Write your message').fill('Is it <ten pounds? Can I help?');
  await send(page);
  await expect(page.getByText('Message sent')).toBeVisible();

  const other = await alsoArrive('employee', MAILBOX);
  await row(other, 'Re: Trip to the').click();
  await expect(message(other)).toContainText('Is it <ten pounds? Can I help?');
});

test('a mailbox that stood open for days shows in the morning what has come, still unread @phone', async ({
  page,
  school,
  isMobile,
}) => {
  // The device stays signed in.
  const { sessions } = school.school;
  // The original method is kept, bound to its object, because the replacement below still calls it
  // and only overwrites the end of the session.
  const open = sessions.open.bind(sessions);
  // Months count from zero, so the session ends on 1 December 2026, well after the morning reached
  // below. With `extend` doing nothing, that end stays put.
  sessions.open = (owner) => Object.assign(open(owner), { ends: new Date(2026, 11, 1) });
  sessions.extend = () => undefined;
  // School and browser start from the same moment. The page's clock is installed before it loads,
  // so that its timers run on the clock moved forward later.
  school.clock = MONDAY;
  await page.clock.install({ time: MONDAY });
  await arrive(page, 'parent', MAILBOX);
  await row(page, 'Trip to the').click();
  await expect(row(page, 'packed lunch')).toHaveCount(0);

  // A whole page of the list comes over night.
  const all = messages(school.school);
  const lunch = all.find(({ subject }) => subject.includes('packed lunch'))!;
  // Adds nine copies with ids of their own, ending in -1 to -9. With the original, which was not
  // listed on Monday either, that makes the ten unread rows expected below.
  for (let count = 1; count < 10; count++) all.push({ ...lunch, id: `${lunch.id}-${count}` });
  school.clock = new Date(2026, 10, 13, 8, 40);
  // Listening starts before the clock jumps, as the mailbox may ask again during the jump itself.
  // The jump equals the difference between the two dates, so browser and school agree on 13
  // November, 8:40.
  const isRead = page.waitForResponse((reply) => reply.request().postDataJSON()?.method === 'Communicator.Inbox');
  await page.clock.fastForward(school.clock.getTime() - MONDAY.getTime());
  await isRead;
  await expect(message(page)).toContainText('Trip to the');
  if (isMobile) await back(page);
  await expect(row(page, 'packed lunch').filter({ hasText: 'Not read yet' })).toHaveCount(10);
  // Still the single call from Monday: neither the new messages nor the one left open may be
  // marked by the refresh.
  expect(sent(school, 'MessageMarkRead')).toHaveLength(1);
});

test('an open mailbox shows what has come since, beside the message that is being read', async ({ page, school }) => {
  const all = messages(school.school);
  const old = all.find(({ subject }) => subject.startsWith('Dentist'))!;
  // Puts a new message into the school's data while the page is open. The deliveries are copied
  // one by one, so that setting them to unread leaves the old message as it was.
  const arriveNow = (subject: string) =>
    all.push({ ...old, id: subject, subject, deliveries: old.deliveries.map((one) => ({ ...one, read: false })) });
  const card = page.locator('s-footer').getByRole('button', { name: 'Messages' });
  await arrive(page, 'employee', MAILBOX);
  await row(page, 'Fire drill').click();
  // Two presses must fetch the list anew though the inbox is already showing: the card in the
  // footer and the folder's own button. Neither may take the reader away from the open message.
  for (const [subject, press] of [
    ['The bus is late', card],
    ['The bus is here', button(page, 'Received')],
  ] as const) {
    arriveNow(subject);
    await press.click();
    await expect(row(page, subject)).toContainText('Not read yet');
    await expect(message(page)).toContainText('Fire drill');
    await expect(row(page, 'Fire drill')).toHaveAttribute('aria-current', 'true');
  }
  await button(page, 'Sent').click();
  await expect(row(page, 'The bus')).toHaveCount(0);
  // From the Sent folder the card leads back to the received messages.
  await card.click();
  await expect(row(page, 'The bus')).toHaveCount(2);
});

test('a message opens while the one before is still being marked as read', async ({ page }) => {
  await arrive(page, 'employee', MAILBOX);
  // With the call held, each text has to appear without waiting for its message to be marked.
  await holdCall(page, 'Communicator.MessageMarkRead');
  for (const subject of ['Fire drill', 'Department meeting']) {
    await row(page, subject).click();
    await expect(message(page)).toContainText(subject);
  }
});

test('whoever opens a message by keyboard goes on from its beginning', async ({ page }) => {
  await arrive(page, 'parent', MAILBOX);
  await row(page, 'The library').press('Enter');
  // Focus moves into the message, so the next Tab reaches its first button instead of the next
  // row.
  await expect(message(page).getByRole('article')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(button(message(page), 'Archive')).toBeFocused();
});

test('a reply that finds the network gone keeps its text, and goes out at the next try', async ({
  page,
  context,
  school,
  expectError,
}) => {
  expectError(/ERR_INTERNET_DISCONNECTED/);
  // Following starts before the page loads, so that `settle` knows of its requests. Any still
  // under way when the network goes would fail as well, and just one toast is expected, the
  // reply's.
  const settle = followRequests(page);
  await arrive(page, 'parent', MAILBOX);
  await button(page, 'Reply').click();
  await page.getByLabel('Write your message').fill('Yes, gladly.');
  await settle();
  await context.setOffline(true);
  await send(page);
  await expect(page.locator('b-toast')).toHaveCount(1);
  await context.setOffline(false);
  // Nothing is typed again: the text must have outlasted the failure.
  await send(page);
  await expect(page.getByText('Message sent')).toBeVisible();
  expect(sent(school, 'MessageReply')).toMatchObject([{ body: 'Yes, gladly.' }]);
});

test('a reply whose answer is lost goes out once @phone', async ({ page, school, isMobile }) => {
  await arrive(page, 'parent', MAILBOX);
  if (isMobile) await row(page, 'Trip to the').click();
  await button(page, 'Reply').click();
  await page.getByLabel('Write your message').fill('Yes, gladly.');
  // The school carries out the reply but the page doesn't learn of it. The user is told so and
  // sends again, and the second press must not make a second reply.
  await loseAnswer(page, 'Communicator.MessageReply');
  await send(page);
  await dismiss(page, "isn't known");
  await send(page);
  await expect(page.getByText('Message sent')).toBeVisible();
  expect(sent(school, 'MessageReply')).toHaveLength(1);
});

test('staff record a message in the log, archive it, fetch it back and mark all as read @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'employee', MAILBOX);
  // On a phone the second tap falls on the message's own buttons.
  await row(page, 'Dentist').dblclick();
  // Logging and archiving are each refused once. The button must stay usable, so that the next
  // press succeeds.
  school.refuse('Communicator.MessageLog', 'The log is closed.');
  await button(page, 'Add to log').click();
  await dismiss(page, 'The log is closed.');
  await button(page, 'Add to log').click();
  await expect(button(page, 'In the communication log')).toBeDisabled();

  school.refuse('Communicator.MessageArchive', 'The archive is full.');
  await button(page, 'Archive').click();
  await dismiss(page, 'The archive is full.');
  await button(page, 'Archive').press('Enter');
  await expect(rows(page).first()).toContainText('Fire drill');
  // The archived message takes its button away with it, so focus needs a new place and must not be
  // lost to the page. This is checked for the wide layout.
  if (!isMobile) await expect(page.locator('.panes')).toBeFocused();
  await page.getByRole('checkbox', { name: 'Show archive' }).click();
  await row(page, 'Dentist').click();
  await button(page, 'Move out of archive').click();
  await expect(rows(page)).toHaveCount(2);
  // The box is ticked to find the message and unticked here. Having left the archive, it must be
  // back at the top of the normal list.
  await page.getByRole('checkbox', { name: 'Show archive' }).click();
  await expect(rows(page).first()).toContainText('Dentist');

  // A phone doesn't open the next message by itself, so one more is still unread there.
  await expect(row(page, 'Not read yet')).toHaveCount(isMobile ? 2 : 1);
  await button(page, 'Mark all as read').click();
  // The refusal leaves the question open, which is why Yes can be pressed again without starting
  // over.
  school.refuse('Communicator.MessageMarkAllRead', 'Not now.');
  await button(page, 'Yes').click();
  await dismiss(page, 'Not now.');
  await button(page, 'Yes').click();
  await expect(row(page, 'Not read yet')).toHaveCount(0);

  await button(page, '2').click();
  await expect(rows(page)).toHaveCount(2);
  await expect(button(page, '2')).toHaveAttribute('aria-current', 'page');
});

test('a message is recorded in the log once, though the answer is lost', async ({ page }) => {
  await arrive(page, 'employee', MAILBOX);
  await loseAnswer(page, 'Communicator.MessageLog');
  // Pressed once only. Unlike the reply above, the lost answer needs no second try from the user
  // before the button shows the entry as made.
  await button(page, 'Add to log').click();
  await expect(button(page, 'In the communication log')).toBeDisabled();
});

test('staff see whom a message did not reach, and stop one that waits @phone', async ({ page, school, isMobile }) => {
  await arrive(page, 'employee', MAILBOX);
  await button(page, 'Sent').click();
  await expect(row(page, 'The coach')).toContainText('Did not reach everyone');
  await row(page, 'The coach').click();
  await button(page, '(6) Recipients').click();
  await page.getByRole('dialog').getByRole('listitem').filter({ hasText: 'Not delivered' }).click();
  await expect(page.getByText('The school has no mobile number')).toBeVisible();
  await button(page, 'OK').click();
  if (isMobile) await back(page);

  await row(page, 'Waiting to be sent').click();
  school.refuse('Communicator.MessageAbort', 'Too late.');
  await pressAndAgree(button(page, 'Stop sending'), 'Reminder: packed lunch');
  await expect(page.getByText('Too late.')).toBeVisible();
  // After the refusal the message is still waiting. Then the answer alone is lost, and the row
  // must disappear without a third press.
  await loseAnswer(page, 'Communicator.MessageAbort');
  await pressAndAgree(button(page, 'Stop sending'), 'Reminder: packed lunch');
  await expect(rows(page)).toHaveCount(5);
  await expect(row(page, 'packed lunch')).toHaveCount(0);
});

test("staff look into other people's mailboxes, and can change nothing there", async ({ page, school }) => {
  const { employees, learners, parents } = school.school;
  const userSwitch = page.locator('pr-switch');
  // Types the full name to narrow the list, then takes the first match, as a name may be listed
  // more than once.
  const turnTo = async ({ forename, surname }: { forename: string; surname: string }) => {
    await userSwitch.getByRole('button').click();
    await userSwitch.getByRole('combobox').fill(`${forename} ${surname}`);
    await page
      .getByRole('option', { name: `${forename} ${surname}` })
      .first()
      .click();
  };
  school.delay('Quorvel.Employees', 1000);
  await arrive(page, 'employee', MAILBOX);
  school.refuse('Communicator.Inbox', 'Private.');
  await turnTo(employees[2]);
  await expect(page.getByText('Private.')).toBeVisible();
  // A refused mailbox must not leave the switch naming someone whose mail isn't shown.
  await expect(userSwitch).toContainText(employees[0].surname);

  await turnTo(employees[2]);
  // An array of one pattern also demands that there is exactly one row.
  await expect(rows(page)).toHaveText([/Re: Room swap/]);
  await expect(userSwitch).toContainText(employees[2].surname);
  await expect(button(page, 'New message')).toBeDisabled();
  await expect(button(page, 'Mark all as read')).toBeDisabled();
  await expect(message(page).getByRole('button')).toHaveCount(0);

  await turnTo(parents[0]);
  await expect(row(page, 'The coach')).toBeVisible();
  await turnTo(learners[0]);
  await expect(row(page, 'Well done')).toBeVisible();
  await turnTo(employees[0]);
  await expect(button(page, 'Reply')).toBeVisible();
  // The last four calls are the successful turns; the refused one came before them. Each kind of
  // person has a key of its own, and one's own mailbox is asked for with no owner at all.
  expect(sent(school, 'Inbox').slice(-4)).toEqual(
    [{ employee_id: employees[2].id }, { parent_id: parents[0].id }, { learner_id: learners[0].id }, {}].map(
      (owner) => ({ page: 1, per_page: 10, ...owner }),
    ),
  );
});

test('a message that lacks everything, or is all markup, opens and runs nothing', async ({ page, school }) => {
  const people = { sender: { id: 5, type: 'parent', name: MARKUP }, recipients: [{ id: 5, name: MARKUP }] };
  // The first message has nothing but an id and a state, the second an unknown type and a null
  // body. The third brings a style that would hide the whole page if it took effect, so seeing
  // 'Hello' proves that it did not.
  const messages = [
    { id: 1, read: true },
    { id: 2, read: true, type: 'pigeon', subject: MARKUP, body: null, ...people },
    { id: 3, read: true, type: 'email', body: `<style>body { display: none }</style>Hello${MARKUP}` },
  ];
  const body = { jsonrpc: '2.0', id: '1', result: { success: true, messages } };
  // Both folders get the same messages, so that received and sent mail go through the same checks.
  for (const method of ['Communicator.Inbox', 'Communicator.Outbox']) school.answer(method, body);
  await arrive(page, 'employee', MAILBOX);
  for (const folder of ['Received', 'Sent']) {
    // It is there already, and would be read again.
    if (folder === 'Sent') await button(page, folder).click();
    await expect(button(page, folder)).toHaveAttribute('aria-pressed', 'true');
    await rows(page).nth(1).click();
    await expect(message(page).locator('.text')).toHaveText(MARKUP);
    await rows(page).nth(2).click();
    await expect(message(page).getByText('Hello')).toBeVisible();
  }
});

// Each demo needs a message with a file under this subject, and must be able to answer it.
for (const [demo, subject, file] of [
  ['Teacher demo', 'Dentist', 'Appointment letter.pdf'],
  ['Parent demo', 'Trip to the', 'Science museum trip.pdf'],
  ['Student demo', 'Trip to the', 'Science museum trip.pdf'],
]) {
  test(`the ${demo.toLowerCase()} has mail to read and answer @phone`, async ({ page }) => {
    await page.goto('/#!/demo');
    await page.getByRole('button', { name: demo }).click();
    // The demo has to be signed in before the address changes, so the home menu is awaited first.
    await expect(homeMenu(page)).toBeVisible();
    await page.goto(MAILBOX);
    await row(page, subject).click();
    await download(page, file);
    await button(page, 'Reply').click();
    await send(page);
    await expect(page.getByText('Message sent')).toBeVisible();
  });
}
