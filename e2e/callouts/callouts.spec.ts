/*
 * Follows callouts from the sender's form to the colleague who attends, mostly with two browser
 * pages on one school, and then checks the export, the overview and the demo. News reaches the
 * other page by push where `scriptPush` was set up, and otherwise through the page's own timed
 * refresh. `EmployeeCalloutCreate` serves twice: without a message it fetches the suggested words,
 * and with one it sends the callout. The expected lists of calls therefore hold an entry for each
 * opening of the form, and refused calls are counted too.
 */
import { addressOfSchool, arriveAt } from '../arrival.ts';
import { pickInPicker } from '../choose.ts';
import { type Page, arrive, expect, holdCall, homeMenu, loseAnswer, test } from '../journey.ts';
import { scriptPush } from '../push/scripted-push.ts';
import { dialog, row } from '../registers/register-page.ts';
import { MONDAY } from '../school.ts';
import { button, nextTab, onMonday, openDemo, reply, rows, seeToast, sent } from '../schoolday/day.ts';

onMonday();

const LIST = '/#!/employeecallout/list';
const OVERVIEW = '/#!/analytics/employeecalloutoverview';
const form = (page: Page) => dialog(page, 'Call for help');
/**
 * Looked up inside the form, because the register has a button of the same name.
 */
const send = (page: Page) => form(page).getByRole('button', { name: 'Call for help' });

test("a callout rings in a colleague's browser, is attended, and its sender sees by whom @phone", async ({
  page,
  school,
  browser,
  isMobile,
  viewport,
}) => {
  // A page made from `browser` has a context of its own and takes over none of the test's
  // settings, so the address, viewport and motion are passed by hand. It also has to be closed by
  // the test.
  const colleague = await browser.newPage({ baseURL: addressOfSchool(school), viewport, reducedMotion: 'reduce' });
  await scriptPush(colleague, school, 'colleague');
  await arriveAt(school, colleague, 'headofyear', '/');
  await scriptPush(page, school, 'sender');
  await arrive(page, 'employee', LIST);
  // Both browsers must have registered for push before anything is sent, or the callout could ring
  // nowhere. One token update from each makes two.
  await expect.poll(() => sent(school, 'FCMTokenUpdate').length, { timeout: 15_000 }).toBe(2);

  await nextTab(page, isMobile, 'Sent callouts');
  await button(page, 'New').click();
  await expect(form(page).getByLabel('Message')).toHaveValue(/^Please come to/);
  await form(page).getByLabel('Message').fill('A fight\n\nBy the stairs');
  school.refuse('Quorvel.EmployeeCalloutCreate', 'Not now.');
  await send(page).click();
  await expect(form(page).getByRole('alert')).toContainText('Nobody has been asked to come');
  await seeToast(page, 'Not now.');
  // The delay keeps the first call open while the second click of the double click lands, which
  // must not send another callout.
  school.delay('Quorvel.EmployeeCalloutCreate', 300);
  await send(page).dblclick();
  await expect(rows(page)).toHaveCount(3);
  await expect(rows(page).first()).toHaveText(/11:15\s*No\s*-/);
  const message = 'A fight\n\nBy the stairs';
  // The empty entry comes from opening the form, the next is the refused attempt, and the last is
  // the double click, which counts once. The text is the same in both attempts, so the refusal did
  // not cost the user their words.
  expect(sent(school, 'EmployeeCalloutCreate')).toEqual([{}, { message }, { message }]);

  await expect(dialog(colleague, 'New callout')).toContainText('By the stairs, sender Helen Marsh');
  await colleague.waitForFunction('rings === 1');
  await button(colleague, 'Open callouts').click();
  const callout = rows(colleague).first();
  // The blank line in the message parts two paragraphs and does not become an empty third one.
  await expect(callout.locator('p')).toHaveText(['A fight', 'By the stairs']);
  school.refuse('Quorvel.EmployeeCalloutAttending', 'Not now.');
  await callout.getByRole('button', { name: 'Attend' }).click();
  await seeToast(colleague, 'Not now.');
  // The next fetch of the list is refused, so the row has to lose its button without a fresh list.
  school.refuse('Quorvel.EmployeeCallouts', 'No list now.');
  await callout.getByRole('button', { name: 'Attend' }).dblclick();
  await expect(callout.getByRole('button')).toHaveCount(0);
  // One refused call and one from the double click.
  expect(sent(school, 'EmployeeCalloutAttending')).toHaveLength(2);
  const name = await callout.getByRole('cell').last().innerText();

  await expect(dialog(page, 'A colleague is on the way')).toContainText(`${name} is coming.`);
  await button(page, 'OK').click();
  // After a reload the name can no longer come from what the push left on the page.
  await page.reload();
  await expect(rows(page).first()).toContainText(name);
  await colleague.close();
});

test('an Attend that was not answered, or came too late, still shows who is on the way', async ({
  page,
  school,
  alsoArrive,
}) => {
  // Whoever can come does not wait for the names of all staff.
  await holdCall(page, 'Quorvel.Employees');
  await arrive(page, 'employee', LIST);
  const colleague = await alsoArrive('headofyear', LIST);
  // The inner locator must belong to the same page as the rows it filters, hence the page as a
  // parameter.
  const waiting = (place: Page) => rows(place).filter({ has: button(place, 'Attend') });
  // The colleague's list must be loaded while the callout is still open. Otherwise there would be
  // no outdated Attend button left to press after the other has answered.
  await expect(waiting(colleague)).toHaveCount(1);
  await loseAnswer(page, 'Quorvel.EmployeeCalloutAttending');
  await button(page, 'Attend').click();
  // The answer was lost, yet the row names the one who pressed, so the page must have learned the
  // outcome in another way.
  await expect(rows(page).first()).toContainText('Helen Marsh');
  await button(colleague, 'Attend').click();
  await seeToast(colleague, 'on the way already');
  await expect(rows(colleague).first()).toContainText('Helen Marsh');
  // One call from each browser: the lost one was not simply sent again.
  expect(sent(school, 'EmployeeCalloutAttending')).toHaveLength(2);
});

test('where no push arrives, an open page hears of a new callout, and its caller of who is coming', async ({
  page,
  alsoArrive,
}) => {
  // Installed before the page loads, so that its timers run on this clock and `runFor` can pass a
  // minute at once.
  await page.clock.install({ time: MONDAY });
  await arrive(page, 'headofyear', LIST);
  const caller = await alsoArrive('employee', `${LIST}?page=sent`);
  await button(caller, 'New').click();
  await form(caller).getByLabel('Message').fill('A fight by the stairs');
  await send(caller).click();
  await seeToast(caller, 'Callout sent');
  // Counted before the minute is run, so that the new callout shows up as exactly one more row.
  const before = await rows(page).count();
  // Its user works in another window, beside which the list stays in view.
  await page.evaluate(() => dispatchEvent(new Event('blur')));
  await page.clock.runFor(60_000);
  await expect(rows(page)).toHaveCount(before + 1);
  await expect(rows(page).first()).toContainText('A fight by the stairs');

  await arrive(page, 'employee', `${LIST}?page=sent`);
  await expect(rows(page).first()).toHaveText(/No\s*-/);
  const colleague = await alsoArrive('headofyear', LIST);
  await rows(colleague).first().getByRole('button', { name: 'Attend' }).click();
  await expect(rows(colleague).first().getByRole('button')).toHaveCount(0);
  // The sender's page is not touched in between, so the change from No to Yes has to come from its
  // own refresh.
  await page.clock.runFor(60_000);
  await expect(rows(page).first()).toHaveText(/Yes\s*\w+/);
});

test('a callout from a register names the ticked learners, rings, and unticks them once it is sent', async ({
  page,
  school,
  browser,
}) => {
  const colleague = await browser.newPage({ baseURL: addressOfSchool(school) });
  await scriptPush(colleague, school, 'colleague');
  await arriveAt(school, colleague, 'headofyear', LIST);
  // Counted now: once the push's dialog is open, the list is hidden behind it.
  await rows(colleague).first().waitFor();
  // `count` does not wait for rows to appear, which is why the first row is awaited above. An
  // early zero would spoil the comparison at the end.
  const before = await rows(colleague).count();
  await arrive(page, 'employee', '/#!/registers');
  // Only the colleague has scripted push here, so one token is enough.
  await expect.poll(() => sent(school, 'FCMTokenUpdate').length, { timeout: 15_000 }).toBe(1);
  await page
    .getByRole('main')
    .getByRole('button', { name: /Period 3/ })
    .click();
  const tick = row(page, 1).getByRole('button', { name: /^Select / });
  await tick.click();
  await page.locator('register-buttons').getByRole('button', { name: 'Call for help' }).click();
  // The ticked learner's name stands on a line of its own after the suggested words.
  await expect(form(page).getByLabel('Message')).toHaveValue(/\n\w+ \w+/);
  await form(page).getByRole('button', { name: 'Close' }).click();
  // Closing the form without sending must leave the tick, so that the choice need not be made
  // again.
  await expect(tick).toHaveAttribute('aria-pressed', 'true');

  await page.locator('register-buttons').getByRole('button', { name: 'Call for help' }).click();
  await send(page).click();
  await expect(tick).toHaveAttribute('aria-pressed', 'false');
  // The slice drops the call made by the first opening, which was closed unsent. The second
  // opening passes the one ticked learner, and the sending itself passes just the message.
  expect(sent(school, 'EmployeeCalloutCreate').slice(1)).toEqual([
    { learner_ids: [expect.anything()] },
    { message: expect.any(String) },
  ]);

  await button(colleague, 'Refresh callouts').click();
  await expect(rows(colleague)).toHaveCount(before + 1);
  await expect(rows(colleague).first()).toContainText('Helen Marsh');
  await colleague.close();
});

test("one's own words need not wait for the suggested ones, and a callout without any is not sent", async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', `${LIST}?page=sent`);
  // Set before the form opens, so that it is the request for suggested words that hangs. The call
  // that sends 'Room 4' still goes through.
  await holdCall(page, 'Quorvel.EmployeeCalloutCreate');
  await button(page, 'New').click();
  await expect(send(page)).toBeDisabled();
  await form(page).getByLabel('Message').fill('Room 4');
  await send(page).click();
  await seeToast(page, 'Callout sent');

  await button(page, 'New').click();
  const message = form(page).getByLabel('Message');
  await expect(message).toHaveValue(/^Please come to/);
  // A single space counts as no message.
  await message.fill(' ');
  await send(page).click();
  await expect(form(page)).toContainText('Please fill in this field.');
  await expect(message).toBeFocused();
  // The held request never reached the school, so 'Room 4' comes first. The empty entry is the
  // second opening, and nothing follows it because the blank message was stopped in the form.
  expect(sent(school, 'EmployeeCalloutCreate')).toEqual([{ message: 'Room 4' }, {}]);
});

test('a long list of callouts grows as one scrolls, with Export in view @phone', async ({ page, school }) => {
  // Sixty are more than two steps of 25, so the list can grow to 50 and still not be at its end.
  const received = Array.from({ length: 60 }, (_, index) => ({ id: index + 1, message: `Room ${index}` }));
  school.answer('Quorvel.EmployeeCallouts', reply({ received }));
  await arrive(page, 'employee', LIST);
  await expect(rows(page)).toHaveCount(25);
  // A ratio of 1 asks for the whole button in view, before any scrolling.
  await expect(button(page, 'Export')).toBeInViewport({ ratio: 1 });
  await rows(page).last().scrollIntoViewIfNeeded();
  await expect(rows(page)).toHaveCount(50);
});

test('received callouts are exported for the chosen days, which outlast a change of tab', async ({ page, school }) => {
  await arrive(page, 'employee', LIST);
  await pickInPicker(page, 'From', 'Monday, 2 November');
  await button(page, 'Sent callouts').click();
  await button(page, 'Received callouts').click();
  school.refuse('Quorvel.EmployeeCalloutsExport', 'Not now.');
  await button(page, 'Export').click();
  await seeToast(page, 'Not now.');
  // Both start together, so the wait is in place before the click can cause the download.
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').click()]);
  expect(file.suggestedFilename()).toBe('callouts.csv');
  // The second call is the one that gave the file. Its start is the day picked before the tabs
  // were changed, and its end is the untouched default.
  expect(sent(school, 'EmployeeCalloutsExport')[1]).toEqual({ from_date: '2026-11-02', until_date: '2026-11-09' });
});

test('somebody who receives no callouts has no tabs, and a refused list leads home', async ({ page, school }) => {
  await arrive(page, 'staffparent', LIST);
  // Awaited first, because a count of zero would also pass on a page that has not been drawn yet.
  await expect(button(page, 'New')).toBeVisible();
  await expect(button(page, 'Sent callouts')).toHaveCount(0);
  school.refuse('Quorvel.EmployeeCallouts', 'Not now.');
  await page.reload();
  await expect(page.getByText('Not now.')).toBeVisible();
  await expect(page).not.toHaveURL(/callout/);
});

test('the overview shows the days that were asked for last @phone', async ({ page, school }) => {
  await arrive(page, 'employee', OVERVIEW);
  const days = page.locator('b-chart li');
  await expect(days).toHaveCount(14);
  await expect(rows(page).first()).toHaveText(/\w+ \w+ \w+\s*\d+\/\d+/);

  school.delay('Quorvel.EmployeeCalloutOverview', 2000);
  await pickInPicker(page, 'From', 'Thursday, 29 October');
  // The request is already under way, and its delay leaves time to start waiting for the answer.
  // Requests without a JSON body give null, hence the optional chaining. Inside this function
  // `reply` is the response and hides the imported helper.
  const late = page.waitForResponse((reply) => reply.request().postDataJSON()?.params?.from_date === '2026-10-29');
  await pickInPicker(page, 'From', 'Friday, 30 October');
  await late;
  school.refuse('Quorvel.EmployeeCalloutOverview', 'Not now.');
  await pickInPicker(page, 'To', 'Friday, 6 November');
  await seeToast(page, 'Not now.');
  // From 30 October to 9 November are 2 + 9 = 11 days. The late answer for the 29th would have
  // made 12, and the refused end on the 6th would have left 8.
  await expect(days).toHaveCount(11);

  school.refuse('Quorvel.EmployeeCalloutOverview', 'Not now.');
  await page.reload();
  await expect(homeMenu(page)).toBeVisible();
  await expect(page).not.toHaveURL(/analytics/);
});

test('the demo has callouts and their overview', async ({ page }) => {
  await openDemo(page, 'Teacher', LIST);
  await expect(rows(page).nth(1)).toContainText('Helen Marsh');
  // Seen, but nobody has said that they come.
  await expect(rows(page).nth(2).getByRole('cell').last()).toHaveText('');
  await button(page, 'Attend').click();
  const responder = rows(page).first().getByRole('cell').last();
  await expect(responder).toHaveText('Helen Marsh');
  // The pressed button is gone, so focus moves to the cell that took its place and a keyboard user
  // does not lose theirs.
  await expect(responder).toBeFocused();
  await button(page, 'Sent callouts').click();
  await button(page, 'New').click();
  await send(page).click();
  await seeToast(page, 'Callout sent');
  await expect(rows(page)).toHaveCount(2);
  await page.goto(OVERVIEW);
  await expect(page.locator('b-chart li')).toHaveCount(14);
});
