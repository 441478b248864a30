/*
 * Walks through the steps of a new message in the browser and then compares the calls the demo
 * school has recorded with the school's own data. The usual path is the picker of people, the
 * choice of recipients, the composer, and then two clicks that send. A test that needs a refusal,
 * a delay or a lost answer sets it up before the click that causes the call. Expected people are
 * worked out from school.school, which some tests change before signing in. Ticks, counts and
 * coordinates are read while their dialog is still open, because the next step takes it away.
 */
import { readFileSync } from 'node:fs';
import { messages } from '../../demo-school/messages/past-messages.ts';
import { messageFiles } from '../../demo-school/messages/post.ts';
import { reachOf } from '../../demo-school/people/reach.ts';
import { slowed } from '../care/care-page.ts';
import { choose } from '../choose.ts';
import { type Page, arrive, expect, holdCall, homeMenu, loseAnswer, test } from '../journey.ts';
import { leavePage, seeToast, stayOnPage } from '../parts.ts';
import { MAILBOX, sent } from './mailbox.ts';
import { button, candidates, choice, editor, kind, pickLearners, picker, send, writeToParents } from './writing.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * The locator is looked up anew at each use, so the same call gives the ticks of the moment,
 * before and after a step. A bare count() doesn't wait for the list to fill; where that matters,
 * an expectation comes first.
 */
const ticked = (page: Page) => candidates(page).getByRole('checkbox', { checked: true });
/**
 * The files exist only in memory. Each is filled with the one-byte letter a, so its size in bytes
 * is the number given. One call hands over its files together, since setInputFiles replaces
 * whatever the input held before.
 */
const attach = (page: Page, ...files: [name: string, size: number][]) =>
  page
    .locator('input[type=file]')
    .setInputFiles(files.map(([name, size]) => ({ name, mimeType: 'text/plain', buffer: Buffer.alloc(size, 'a') })));

/**
 * The notice and the address are checked separately because they can come apart: a message may
 * finish while another composer is already open.
 */
async function expectSent(page: Page): Promise<void> {
  await expect(page.getByText('Message sent')).toBeVisible();
  await expect(page).toHaveURL(/mailbox/);
}

// One message is sent four times. The first try is refused outright, the second breaks during a
// file, the third loses the answer to an attachment call, and the last goes through. What was
// typed at the start has to last through them all, as nothing is filled in again.
test('staff e-mail the parents of two forms, later and with files, through a refusal and a broken upload @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'employee', MAILBOX);
  await button(page, 'New message').click();
  if (isMobile) await button(picker(page), 'More filters').click();
  const forms = school.school.forms.slice(0, 2);
  // Only current learners are counted, so somebody with another status who still carries the
  // form's id is not expected in the picker.
  const inForm = (id: string) =>
    school.school.learners.filter(({ formId, status }) => formId === id && status === 'Current');
  const learners = forms.flatMap(({ id }) => inForm(id));
  // Choosing a second form must add to the selection, not replace it. For forms of 20 and 22
  // learners the total below is 42. Select all has to be clear again after the switch, because a
  // box still ticked from the first form would be unticked by the click.
  for (const { id, name } of forms) {
    await choose(picker(page), 'Tutor group', name);
    await expect(picker(page).getByRole('listitem')).toHaveCount(inForm(id).length);
    await expect(picker(page).getByLabel('Select all')).not.toBeChecked();
    await picker(page).getByLabel('Select all').click();
  }
  await expect(picker(page).getByText(`Learners selected: ${learners.length}`)).toBeVisible();
  await button(picker(page), 'Next').click();
  // People alone are not enough to go on: Next stays disabled until a kind of recipient is chosen.
  await expect(button(choice(page), 'Next')).toBeDisabled();
  await kind(page, 'Parents').click();
  await button(choice(page), 'Next').click();

  await page.getByLabel('Subject').fill('Sports day');
  await editor(page).fill('Bring a hat.');
  await attach(page, ['plan.txt', 900_000], ['menu.txt', 10]);
  if (isMobile) await button(page, 'Options').click();
  await page.getByLabel('Add to the communication log').click();
  await page.getByLabel('Replies go to').fill('sports');
  await page.getByLabel('Send later, on').click();
  const cells = page.locator('date-picker .cell');
  // The picker shows three views one after the other. Waiting for the number of cells makes sure
  // the new view is there, as otherwise the last cell of the old one could be clicked twice.
  for (const choices of [42, 24, 12]) {
    await expect(cells).toHaveCount(choices);
    await cells.last().click();
  }
  if (isMobile) await button(page.getByRole('dialog'), 'Close').click();

  // A refusal is used up by one call, so each failure is set up just before the send it is meant
  // for. The second send gets past the creation of the message and only then fails at a piece of a
  // file.
  school.refuse('Communicator.MessageCreate', 'The post is closed.');
  await send(page);
  await expect(page.getByText('The post is closed.')).toBeVisible();
  school.refuse('Communicator.AttachmentChunkAdd', 'The disk is full.');
  await send(page);
  await expect(page.getByText('The disk is full.')).toBeVisible();
  await expect(editor(page)).toHaveText('Bring a hat.');
  await loseAnswer(page, 'Communicator.AttachmentCreate');
  await send(page);
  await seeToast(page, "isn't known");

  // A parent counts once, however many of the chosen learners are theirs: with a child in each
  // form they add one to the number in the question, not two. Parents whom e-mail doesn't reach
  // are left out.
  const reachable = school.school.parents.filter(
    (parent) => reachOf(parent).email && learners.some(({ id }) => parent.learnerIds.includes(id)),
  );
  // The two clicks of send() are made by hand here, because the question between them is examined.
  // Its names stay folded away until the collapsed button is pressed.
  await button(page, 'Send').click();
  const question = page.getByRole('dialog', { name: 'Send messages' });
  await expect(question).toContainText(`Send this message to ${reachable.length} people?`);
  await question.getByRole('button', { expanded: false }).click();
  for (const { surname } of reachable) await expect(question).toContainText(surname);
  await button(page, 'Send messages').click();
  await expectSent(page);
  // The comma skips the first recorded call, so the second is the one examined.
  const [, message] = sent(school, 'MessageCreate');
  expect(message).toMatchObject({ subject: 'Sports day', type: 'email', reply_to: 'sports', communications_log: true });
  // The dot doesn't match a line break, so the style and the typed text must stand on one line of
  // the body.
  expect(message.body).toMatch(/^<div class="editor"><style>.*Bring a hat\./);
  // Minutes are the last part allowed. The closing anchor refuses seconds or a time zone after
  // them.
  expect(message.send_on).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d$/);
  // The order of people carries no meaning, so both sides are sorted. toSorted works on a copy and
  // leaves the recorded call as it was.
  expect(message.regarding.toSorted()).toEqual(learners.map(({ id }) => id).toSorted());
  expect(message.recipients.parents.toSorted()).toEqual(reachable.map(({ id }) => id).toSorted());
  // Half a file can't be taken back, so its message is made anew.
  const finished = sent(school, 'AttachmentsFinished').map(({ message_id }) =>
    messageFiles.of(message_id, school.school),
  );
  // toMatchObject compares the length of arrays too, so exactly one message was finished, with
  // exactly two files. The broken tries don't appear. Menu.txt stands first although it was
  // attached second, which makes [0][1] below plan.txt, whose decoded content must have all its
  // 900,000 bytes.
  expect(finished).toMatchObject([[{ filename: 'menu.txt' }, { filename: 'plan.txt' }]]);
  expect(Buffer.from(finished[0][1].content, 'base64')).toHaveLength(900_000);
});

test('an e-mail without a subject goes out once, though its answer is lost', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  // A paste event made by a script inserts nothing by itself, so whatever appears comes from the
  // editor's own handling. The line break inside the paragraph is only white space in HTML and
  // must arrive as a blank, as the expected body shows.
  await editor(page).evaluate((text) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/html', '<p>The trip\nis off.</p>');
    text.focus();
    text.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  });
  // The school receives this call, but the page never hears so. The second send must find that out
  // and report success without creating the message again: the array of one at the end would not
  // match two calls.
  await loseAnswer(page, 'Communicator.MessageCreate');
  await send(page);
  await expect(page.getByText("isn't known")).toBeVisible();
  await send(page);
  await expectSent(page);
  expect(sent(school, 'MessageCreate')).toMatchObject([{ body: expect.stringContaining('The trip is off.') }]);
});

test('a message that never arrived is not taken for another of the same subject', async ({
  page,
  school,
  expectError,
}) => {
  // The dropped call below ends in this network error, which the test has to announce as expected.
  expectError(/ERR_EMPTY_RESPONSE/);
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  await page.getByLabel('Subject').fill('Sports day');
  school.drop('Communicator.MessageCreate');
  await send(page);
  await seeToast(page, "isn't known");
  // This pushes a decoy into the school's messages, with the same subject but written to a
  // colleague. If the page looked for its lost message by subject alone, it would take the decoy
  // for it and not send again. Two recorded calls, the dropped one and the repeated one, show that
  // it did send.
  const all = messages(school.school);
  const toColleague = all.find(({ subject }) => subject.startsWith('Re: Room swap'))!;
  all.push({ ...toColleague, id: 'other', subject: 'Sports day' });
  await send(page);
  await expectSent(page);
  expect(sent(school, 'MessageCreate')).toHaveLength(2);
});

/**
 * Each entry holds the end of a test's title and what the user does between the two sends.
 */
const changes: [name: string, change: (page: Page) => Promise<void>][] = [
  ['its text changed', (page) => editor(page).fill('The trip is on.')],
  [
    'a file taken away',
    async (page) => {
      await button(page, 'Show 2 attachments').click();
      await button(page, 'Remove: menu.txt').click();
      await button(page, 'OK').click();
    },
  ],
];
// The message and its files have reached the school; only the last answer is missing. A changed
// second try can neither pass for the first nor go out beside it, so the page has to tell the user
// that the first version is there.
for (const [name, change] of changes) {
  test(`an e-mail with files does not go out twice when its last answer is lost and ${name}`, async ({
    page,
    school,
  }) => {
    await arrive(page, 'employee', MAILBOX);
    await writeToParents(page);
    await editor(page).fill('The trip is off.');
    await attach(page, ['menu.txt', 10], ['plan.txt', 10]);
    await loseAnswer(page, 'Communicator.AttachmentsFinished');
    await send(page);
    // send() returns after its click, while the upload may still be running. Without this wait the
    // change could be made before the files were finished, which would be another case.
    await expect.poll(() => sent(school, 'AttachmentsFinished')).toHaveLength(1);
    await change(page);
    await send(page);
    await expect(page.getByText('Your first version is there')).toBeVisible();
    expect(sent(school, 'MessageCreate')).toHaveLength(1);
  });
}

test('Select all waits for the search, and picks nobody whom the search leaves out', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await button(page, 'New message').click();
  const [form] = school.school.forms;
  const all = picker(page).getByLabel('Select all');
  // The position is taken beforehand for a click by coordinates. all.click() would wait until the
  // box can be used and so could never hit it during the search. Here the early click must leave
  // the count at 0, while the later all.click() may wait as usual.
  const { x, y } = (await all.boundingBox())!;
  const letGo = await slowed(page, 'Learners');
  await choose(picker(page), 'Tutor group', form.name);
  await page.mouse.click(x + 5, y + 5);
  await expect(picker(page).getByText('Learners selected: 0')).toBeVisible();
  letGo();
  await all.click();
  // The number must be that of the chosen form. A larger one would mean that people outside the
  // search had been picked.
  const members = school.school.learners.filter(({ formId, status }) => formId === form.id && status === 'Current');
  await expect(picker(page).getByText(`Learners selected: ${members.length}`)).toBeVisible();
});

test('nobody joins a message once its composer is on the way', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await pickLearners(page, 2);
  await kind(page, 'Learners').click();
  await expect(ticked(page)).toHaveCount(2);
  // The promise's callback runs at once, so letGo is set before its first use, but TypeScript
  // can't see that and needs the exclamation mark.
  let letGo!: () => void;
  const released = new Promise<void>((resolve) => (letGo = resolve));
  // Holding back scripts keeps the composer from opening after Next and stretches the short moment
  // in which the old dialog could still take a click. The click on Parents falls into it, and the
  // message must still go to the two learners and to no parent.
  await page.route('**/*.js', (route) => released.then(() => route.fallback()));
  await button(choice(page), 'Next').click();
  const { x, y } = (await kind(page, 'Parents').boundingBox())!;
  await page.mouse.click(x + 5, y + 5);
  letGo();
  await send(page);
  await expectSent(page);
  expect(sent(school, 'MessageCreate')).toMatchObject([
    { recipients: { learners: [expect.anything(), expect.anything()], parents: [] } },
  ]);
});

test('an SMS goes to those with a number, as it stands in the field; the others are saved as a list @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', MAILBOX);
  await pickLearners(page, 8);
  await kind(page, 'Parents').click();
  await choose(choice(page), 'Send as', 'Text message');
  // These rows are compared with the downloaded list: a heading plus one line for each person, so
  // three such people would make four lines. The first name in the table must also be the first in
  // the file.
  const unreachable = candidates(page).filter({ hasText: 'No mobile number' });
  const name = await unreachable.locator('bdi').first().innerText();
  // The wait for the download starts before the click, so that a quick download isn't missed.
  const download = page.waitForEvent('download');
  await button(choice(page), "Who can't be reached").click();
  const lines = readFileSync(await (await download).path(), 'utf8')
    .trim()
    .split('\r\n');
  expect(lines).toHaveLength(1 + (await unreachable.count()));
  expect(lines[1]).toContain(name);
  const count = await ticked(page).count();
  await button(choice(page), 'Next').click();

  const text = page.getByRole('textbox', { name: 'Message' });
  await expect(button(page, 'Send')).toBeDisabled();
  // A long SMS is split into parts of 153 plain characters. 500 of them fill three parts, 459 in
  // all, and begin a fourth, which is already over what the page allows.
  await text.fill('a'.repeat(500));
  await expect(page.getByText('Text messages: 4')).toContainText('This message is too long.');
  await text.fill('Closed today');
  await send(page);
  await expectSent(page);
  const [message] = sent(school, 'MessageCreate');
  // For an SMS the text travels as the subject, and the body stays empty.
  expect(message).toMatchObject({ type: 'sms', subject: 'Closed today', body: '' });
  expect(message.recipients.parents).toHaveLength(count);
});

test('going back and forth keeps the people, their ticks and typed addresses, but not the files @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'employee', MAILBOX);
  await pickLearners(page, 2);
  await kind(page, 'Other addresses').click();
  const addresses = choice(page).getByRole('textbox', { name: 'Other addresses' });
  await expect(addresses).toBeFocused();
  await addresses.fill('coach@example.org');
  // There is one field at first. The double click may add only one more, which makes two, and
  // Enter on the button then adds the third and moves the focus there. Two of the three stay empty
  // and must not turn up among the addresses sent.
  await button(choice(page), 'Add').dblclick();
  await expect(addresses).toHaveCount(2);
  await button(choice(page), 'Add').press('Enter');
  await expect(addresses.last()).toBeFocused();
  await expect(addresses).toHaveCount(3);
  await kind(page, 'Other groups').click();
  await choice(page).getByText('Friends of the school').click();
  await expect(candidates(page)).not.toHaveCount(0);
  await page.keyboard.press('Escape');
  await candidates(page).last().getByRole('checkbox').uncheck();
  // One more kind changes the list of candidates, and the tick just taken away must not come back
  // with it.
  await kind(page, 'Learners').click();
  await expect(candidates(page).last().getByRole('checkbox')).not.toBeChecked();
  const count = await ticked(page).count();
  await button(choice(page), 'Next').click();
  await attach(page, ['menu.txt', 10]);

  // The attached file is what gets lost on the way back, hence the question. The ticks are counted
  // beforehand and compared once the dialog is open again.
  await button(page, 'Back').click();
  await button(page, 'Yes').click();
  await expect(ticked(page)).toHaveCount(count);
  await expect(page.getByText('Learners selected: 2')).toBeAttached();
  await expect(choice(page).getByLabel('Friends of the school')).toBeChecked();
  await kind(page, 'Parents').click();
  await expect(candidates(page).filter({ hasText: 'Parent' })).not.toHaveCount(0);
  await button(choice(page), 'Options').click();
  const options = page.getByRole('dialog', { name: 'Options' });
  // With only first contacts allowed, one of the two learners is named on a button of its own, and
  // the dialog behind it must list just that one.
  await choose(options, 'Contact priority up to', 'First contact only');
  await button(options, 'Save').click();
  await button(choice(page), '1 learner').click();
  await expect(page.getByRole('dialog', { name: '1 learner' }).getByRole('listitem')).toHaveCount(1);
  await button(page, 'OK').click();
  await button(choice(page), 'Next').click();
  await expect(page.locator('f-send recipient-names')).toContainText('coach@example.org');
  await editor(page).fill('See you there.');
  // The second of delay leaves time to press Back on a phone while the message is still on its
  // way.
  school.delay('Communicator.MessageCreate', 1000);
  await send(page);
  // Whoever goes back meanwhile is not offered the people again.
  if (isMobile) await page.locator('s-header').getByRole('button', { name: 'Back' }).click();
  await expectSent(page);
  await button(page, 'New message').click();
  await expect(picker(page).getByText('Learners selected: 0')).toBeVisible();
  await page.keyboard.press('Escape');
  const [message] = sent(school, 'MessageCreate');
  expect(message).toMatchObject({
    has_attachments: false,
    parent_criteria: { max_priority: '1', parental_responsibility: 'true', enabled: true },
    recipients: { adhoc: ['coach@example.org'] },
  });
  expect(message.regarding).toHaveLength(2);
  expect(message.recipients.learners).toEqual(message.regarding);

  // Going back in the browser must not reopen the composer of a message that has been sent.
  await page.goBack();
  await expect(page).toHaveURL(/mailbox/);
});

test('whoever has picked single people does not write to everybody after a step back', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await pickLearners(page, 8);
  await kind(page, 'Parents').click();
  // The ticks have to be there before they are cleared. On a list that is still empty, the count
  // of 0 below would prove nothing.
  await expect(ticked(page)).not.toHaveCount(0);
  await choice(page).getByLabel('Select all').uncheck();
  await expect(ticked(page)).toHaveCount(0);
  // The first has no app: the tick waits for the way back to e-mail, and nobody gets the message.
  await candidates(page).getByRole('checkbox').first().check();
  await button(choice(page), 'Next').click();
  await editor(page).waitFor();
  await button(page, 'Back').click();
  await choose(choice(page), 'Send as', 'App');
  await expect(button(choice(page), 'Next')).toBeDisabled();
  // One parent in the recorded call means that only this tick counted: the one made for e-mail
  // didn't come along, and no tick at all was not read as everybody.
  await candidates(page).getByRole('checkbox').first().check();
  await button(choice(page), 'Next').click();
  await expect(button(page, 'Send')).toBeDisabled();
  await page.getByRole('textbox', { name: 'Message' }).fill('Please ring us.');
  await send(page);
  await expectSent(page);
  expect(sent(school, 'MessageCreate')).toMatchObject([
    { type: 'push', subject: null, body: 'Please ring us.', recipients: { parents: [expect.anything()] } },
  ]);
});

for (const [people, status] of [
  ['Applicants', 'Applicant'],
  ['Leavers', 'Leaver'],
]) {
  test(`a message about ${people.toLowerCase()} goes to their parents`, async ({ page, school }) => {
    // The messages show without the learners, applicants and leavers, and the picker asks for them again.
    for (let list = 0; list < 3; list++) school.refuse('Quorvel.Learners', 'Not now.');
    await arrive(page, 'employee', MAILBOX);
    await button(page, 'New message').click();
    // The locator always means the first row of the list on show. After the type changes it is
    // another person, who must not inherit the tick.
    const first = picker(page).getByRole('listitem').first().getByRole('checkbox');
    await first.check();
    await choose(picker(page), 'Type of user', people);
    await expect(picker(page).getByText(`${people} selected: 0`)).toBeVisible();
    await expect(first).not.toBeChecked();
    await picker(page).getByLabel('Select all').click();
    await button(picker(page), 'Next').click();
    await kind(page, 'Parents').click();
    await button(choice(page), 'Next').click();
    await send(page);
    await expectSent(page);
    const ids = school.school.learners.filter((learner) => learner.status === status).map(({ id }) => id);
    const [{ regarding, recipients }] = sent(school, 'MessageCreate');
    expect(regarding.toSorted()).toEqual(ids.toSorted());
    expect(recipients.parents).not.toEqual([]);
  });
}

test('Back and Forward while the mailbox loads leave a composer that has its people', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  school.delay('Communicator.Inbox', 3000);
  // The wait is set up before going back, so the request can't slip past. Awaiting its response
  // after going forward lets the late mailbox arrive while the composer is open, which is when it
  // could cost the message its people.
  const asked = page.waitForRequest((request) => !!request.postData()?.includes('Communicator.Inbox'));
  await page.goBack();
  const request = await asked;
  await page.goForward();
  await request.response();
  await send(page);
  await expectSent(page);
  expect(sent(school, 'MessageCreate')[0].recipients.parents).not.toEqual([]);
});

test('a subject begun on the way back to the choice of recipients does not cost the people', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  // The slow inbox keeps the composer on screen after Back, long enough to type a subject. That
  // makes the page ask before leaving, and the people must outlast the question.
  school.delay('Communicator.Inbox', 3000);
  await button(page, 'Back').click();
  await page.getByLabel('Subject').fill('Trip');
  await leavePage(page);
  await expect(ticked(page)).not.toHaveCount(0);
});

test('colleagues are listed at once, and closing the picker forgets them, after a question', async ({ page }) => {
  await arrive(page, 'employee', MAILBOX);
  await button(page, 'New message').click();
  await choose(picker(page), 'Type of user', 'Staff');
  // Places count from 0, so the second and third colleagues are ticked.
  for (const place of [1, 2]) await picker(page).getByRole('listitem').nth(place).getByRole('checkbox').check();
  await page.keyboard.press('Escape');
  await stayOnPage(page);
  await button(picker(page), 'Next').click();
  await expect(ticked(page)).toHaveCount(2);
  await expect(choice(page).locator('recipient-kinds button')).toHaveText([
    /Staff\s+2 \(2\)/,
    'Other addresses',
    'Other groups',
  ]);
  await button(choice(page), 'Back').click();
  await choose(picker(page), 'Type of user', 'Staff');
  await expect(picker(page).getByText('Teachers selected: 2')).toBeVisible();
  await button(picker(page), 'Next').click();
  await button(choice(page), 'Back').click();
  // A message about a learner leaves them behind.
  const learner = picker(page).getByRole('listitem').first().getByRole('checkbox');
  await learner.check();
  await button(picker(page), 'Next').click();
  await button(choice(page), 'Back').click();
  await choose(picker(page), 'Type of user', 'Staff');
  await expect(picker(page).getByText('Teachers selected: 0')).toBeVisible();
  await choose(picker(page), 'Type of user', 'Learners');
  await learner.check();
  await page.keyboard.press('Escape');
  await button(page, 'Yes').click();
  await button(page, 'New message').click();
  await choose(picker(page), 'Type of user', 'Staff');
  await expect(picker(page).getByText('Teachers selected: 0')).toBeVisible();
});

for (const account of ['learner', 'parent'] as const) {
  test(`a ${account} with nobody to pick writes to a teacher @phone`, async ({ page, school }) => {
    // Cuts the first parent down to one child and keeps that child for the check of regarding. It
    // must happen before signing in, so that the page finds nobody to choose between and goes
    // straight to the recipients.
    const [learner] = (school.school.parents[0].learnerIds = school.school.parents[0].learnerIds.slice(0, 1));
    await arrive(page, account, MAILBOX);
    await button(page, 'New message').click();
    await expect(choice(page).locator('recipient-kinds button')).toHaveCount(4);
    // Checked only after the kinds have appeared; earlier, the picker would be missing simply
    // because nothing had opened yet.
    await expect(picker(page)).toHaveCount(0);
    await kind(page, 'Form tutors').click();
    await candidates(page).getByRole('checkbox').check();
    // A failed list of teachers must not block the message: the tutor ticked before is still
    // enough for Next.
    school.refuse('Quorvel.Employees', 'No staff list today.');
    await kind(page, 'Teachers').click();
    await expect(page.getByText('No staff list today.')).toBeVisible();
    await button(choice(page), 'Next').click();
    await page.getByLabel('Subject').fill('Lost coat');
    // This is typed as plain text, and the tags must reach the school exactly as written.
    await page.getByLabel('Write your message').fill('It is <b>blue</b>.');
    await send(page);
    await expectSent(page);
    const [message] = sent(school, 'MessageCreate');
    expect(message).toMatchObject({ body: 'It is <b>blue</b>.', sender_type: account, regarding: [learner] });
    expect(message.recipients.form_tutors).toHaveLength(1);
  });
}

test('a message whose composer was left still gets its files, and leaves the next one alone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  await attach(page, ['menu.txt', 10]);
  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  // Only the creation of the message is held; other calls pass on to the next handler. Requests
  // without a body have no JSON, hence the question mark. The first message is thus still unsent
  // when its composer closes, and is released once the second is open.
  await page.route('**/api/**', async (route) => {
    if (route.request().postDataJSON()?.method === 'Communicator.MessageCreate') await released;
    await route.fallback();
  });
  await send(page);
  await button(page, 'Close').click();
  await button(page, 'Yes').click();
  await writeToParents(page);
  release();
  await expect(page.getByText('Message sent')).toBeVisible();
  expect(sent(school, 'AttachmentCreate')).toMatchObject([{ filename: 'menu.txt' }]);
  await send(page);
  // The notice was already seen for the first message, so the address tells that the second is
  // done.
  await expect(page).toHaveURL(/mailbox/);
  expect(sent(school, 'MessageCreate')[1]).toMatchObject({
    has_attachments: false,
    regarding: [expect.anything(), expect.anything()],
  });
});

for (const role of ['Teacher', 'Parent', 'Student']) {
  test(`the ${role.toLowerCase()} demo writes a message @phone`, async ({ page }) => {
    await page.goto('/#!/demo');
    await page.getByRole('button', { name: `${role} demo` }).click();
    await homeMenu(page).waitFor();
    await page.goto(MAILBOX);
    // A student has nobody to pick and lands on the choice of recipients at once, while the other
    // two roles go through the picker.
    await (role === 'Student' ? button(page, 'New message').click() : pickLearners(page, 2));
    await kind(page, 'Teachers').click();
    await candidates(page).getByRole('checkbox').first().check();
    await button(choice(page), 'Next').click();
    await page.getByLabel('Subject').fill('Hello');
    await send(page);
    await expectSent(page);
  });
}

test('a new message that is begun in the composer starts from nothing @phone-only', async ({ page }) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  await editor(page).fill('Dear all');
  await button(page, 'New message').click();
  // Agrees to give up the text begun. Neither the two learners picked before nor the composer's
  // address may remain afterwards.
  await button(page, 'Yes').click();
  await expect(picker(page).getByText('Learners selected: 0')).toBeVisible();
  await expect(page).toHaveURL(/mailbox/);
});

test('a reply that is written while another new message is on its way is asked about @phone-only', async ({
  page,
  school,
}) => {
  const [parent] = school.school.parents;
  parent.learnerIds = parent.learnerIds.slice(0, 1);
  await arrive(page, 'parent', MAILBOX);
  await page.locator('l-messages').getByRole('button', { name: 'Trip to the' }).click();
  const writeReply = async () => {
    await button(page, 'Reply').click();
    await page.getByLabel('Write your message').fill('Thank you.');
  };
  await writeReply();
  // The new message can't open while this call is held, so the user is back at the message and
  // writes a second reply. Agreeing to lose the first must not count for the second: leaving for
  // Home has to ask again.
  await holdCall(page, 'Communicator.AdminUserGroups');
  await button(page, 'New message').click();
  await button(page, 'Yes').click();
  await writeReply();
  await page.locator('s-header').getByRole('button', { name: 'Home' }).click();
  await stayOnPage(page);
  await expect(page.getByLabel('Write your message')).toHaveValue('Thank you.');
});

test('a phone that is turned keeps the choice of recipients over an open message @phone-only', async ({ page }) => {
  await arrive(page, 'employee', MAILBOX);
  await page.locator('l-messages').getByRole('button').first().click();
  await expect(page).toHaveURL(/message=/);
  await pickLearners(page, 2);
  await kind(page, 'Parents').click();
  await expect(ticked(page)).not.toHaveCount(0);
  // Counted before the turn, after the line above has made sure that the list is filled. The wider
  // screen brings the list of messages back beside the dialog, and the ticks must come through
  // that change.
  const count = await ticked(page).count();
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(page.locator('l-messages')).toBeAttached();
  await expect(ticked(page)).toHaveCount(count);
  await button(choice(page), 'Next').click();
  await expect(editor(page)).toBeVisible();
});
