/*
 * Tests the office's side of data collection by putting requests straight into the demo school's
 * desk and then deciding on them in the browser as an employee. The desk and the page work on the
 * same school, so a change made behind the page's back is what the next press meets. Each outcome
 * is checked on the screen and, where calls matter, in the list that `sent` gives. Order counts:
 * refusals, lost answers and clocks are set up before the press or page load they are meant for.
 */
import { deskOf, named } from '../../demo-school/collection/desk.ts';
import { fullName } from '../../demo-school/school.ts';
import { sortBy } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { MONDAY } from '../school.ts';
import { MANAGE, UPDATE, button, familyOf, firstName, sent } from './record-page.ts';

/** A phone shows one of the two tabs at a time. */
const openOtherTab = (page: Page, name: string) =>
  page
    .locator('page-tabs')
    .getByRole('button', { name: page.viewportSize()!.width > 740 ? name : 'Next', exact: true })
    .click();

test('the office accepts one change and rejects another; record and log follow @phone', async ({ page, school }) => {
  const { parent } = familyOf(school);
  const desk = deskOf(school.school);
  // Two fields go in together, a name and an emptied list of emails, so that one can be accepted
  // and the other rejected.
  const submit = (preferred_forename: string) =>
    desk.submit(desk.fileOf('contact', parent), { preferred_forename, emails: [] }, named('contact', parent));
  submit('Mini');
  await arrive(page, 'employee', MANAGE);
  await page.getByRole('link', { name: fullName(parent) }).click();
  const heading = page.getByRole('heading', { name: `${fullName(parent)} (Parent)` });
  await expect(heading).toBeVisible();
  const row = page.getByRole('row', { name: /Preferred/ });
  await expect(row).toContainText(new RegExp(`${parent.forename}.*Mini`));
  // The family corrects it while the office reads it.
  submit('Mimi');
  // The page still shows Mini while the desk already holds Mimi. This press must only bring up the
  // newer value and say so; deciding on a value nobody has seen would be wrong, hence the empty
  // list of calls below.
  await button(page, 'Accept: Preferred first name').press('Enter');
  await expect(row).toContainText(new RegExp(`${parent.forename}.*Mimi`));
  await expect(page.locator('b-toast')).toContainText(/Changed meanwhile\s*Preferred first name/);
  expect(sent(school, 'DataCollectionManageContactField')).toEqual([]);

  // The value on show is now current, so the press does reach the server and is refused. The same
  // button must work again afterwards, without a reload.
  school.refuse('Quorvel.DataCollectionManageContactField', 'Somebody else has this open.');
  await button(page, 'Accept: Preferred first name').press('Enter');
  await expect(page.getByText('Somebody else has this open.')).toBeVisible();
  await button(page, 'Accept: Preferred first name').press('Enter');
  await expect(page.getByText('Mimi')).toBeHidden();
  const done = page.locator('b-toast').filter({ hasText: 'Done' });
  // The toast of the acceptance is closed and waited away. Otherwise the check for Done further
  // down could pass on this old one.
  await button(done, 'Close').click();
  await expect(done).toHaveCount(0);
  // The answer is lost, so the office presses again: its own decision is not told as somebody else's.
  await loseAnswer(page, 'Quorvel.DataCollectionManageContactField');
  const reject = button(page, 'Reject: Email addresses');
  await expect(reject).toBeEnabled();
  await reject.press('Enter');
  await expect(reject).toBeEnabled();
  await reject.press('Enter');
  await expect(page.getByText('There are no changes to check.')).toBeVisible();
  await expect(done).toBeVisible();
  await expect(heading).toBeVisible();
  // The refused acceptance is the first call on record, and slice(1) drops it. Reject was pressed
  // twice, yet a single rejection may stand here.
  expect(sent(school, 'DataCollectionManageContactField').slice(1)).toEqual([
    { contact_id: parent.id, field: 'preferred_forename', operation: 'write' },
    { contact_id: parent.id, field: 'emails', operation: 'reject' },
  ]);

  await page.goto(MANAGE);
  await openOtherTab(page, 'Change log');
  // The latest decision comes first: the rejection of the emails in row 0, the accepted name in
  // row 1.
  await expect(page.locator('t-log tbody tr').nth(0)).toContainText('Rejected');
  await expect(page.locator('t-log tbody tr').nth(1)).toContainText('Mimi');

  // The family sees the result: the accepted name has become the value, the email survived the
  // rejected removal, and nothing waits any more.
  await arrive(page, 'parent', UPDATE);
  await expect(firstName(page)).toHaveValue('Mimi');
  await expect(page.getByText(parent.email)).toBeVisible();
  await expect(page.getByText('Waiting to be checked')).toBeHidden();
});

test('changes are decided on without the name above them when the list can’t be had', async ({ page, school }) => {
  // The first request on the desk has to be a learner's, because its id goes into learner_id.
  const [{ person }] = deskOf(school.school).withChanges;
  school.refuse('Quorvel.DataCollectionSubmissions', 'Try later.');
  await arrive(page, 'employee', `/#!/data-collection/submission?learner_id=${person.id}`);
  await expect(page.getByText('Try later.')).toBeVisible();
  await page.getByRole('button', { name: 'Accept' }).first().press('Enter');
  // The call follows the press with some delay, so the record is polled instead of read once.
  await expect.poll(() => sent(school, 'DataCollectionManageLearnerField')).toMatchObject([{ learner_id: person.id }]);
});

test('a long list of requests is drawn as one scrolls', async ({ page, school }) => {
  const desk = deskOf(school.school);
  for (const learner of school.school.learners.slice(0, 100)) {
    desk.submit(desk.fileOf('learner', learner), { travel: '1' }, named('learner', learner));
  }
  // Only the log needs them.
  school.refuse('Quorvel.DataCollectionLookups', 'Not now.');
  await arrive(page, 'employee', MANAGE);
  const rows = page.locator('t-submissions tbody tr');
  await expect(rows.first()).toBeVisible();
  // Unlike the expect of a locator, count() does not wait. The first row is awaited above, or 0
  // rows would pass this check too.
  expect(await rows.count()).toBeLessThan(desk.withChanges.length);
  // Each scroll to the last row may bring more rows, so scrolling and counting are repeated
  // together. The 500 ms keep a count that is still short from using up the time for the next
  // scroll.
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded();
    await expect(rows).toHaveCount(desk.withChanges.length, { timeout: 500 });
  }).toPass();
});

test('the log is sorted, narrowed and exported @phone', async ({ page, school, isMobile }) => {
  // Server and browser get the same time. The address names only the start of the range, and its
  // end, 09/11/2026, comes from this fixed day.
  school.clock = MONDAY;
  await page.clock.setFixedTime(school.clock);
  await arrive(page, 'employee', `${MANAGE}?page=log&dateFrom=2026-11-01`);
  const rows = page.locator('t-log tbody tr');
  // The first sorting puts the oldest decision on top, 02/11, and the second turns the order
  // round, 08/11.
  await sortBy(page, isMobile, 'Decided on');
  await expect(rows.first()).toContainText('02/11/2026');
  await sortBy(page, isMobile, 'Decided on');
  await expect(rows.first()).toContainText('08/11/2026');

  await button(page, '01/11/2026 - 09/11/2026').click();
  // The last field holds the end of the range. Choosing the 6th narrows it to 1 to 6 November,
  // which leaves two rows.
  await page.getByRole('dialog').locator('b-date-time-select .field__value').last().click();
  await page.locator('date-picker').getByText('6', { exact: true }).first().click();
  await page.getByRole('button', { name: 'Add' }).click();
  await expect(rows).toHaveCount(2);
  // Listening starts before the press, since a download that begins earlier than the listener
  // would be missed.
  const download = page.waitForEvent('download');
  await button(page, 'Export').click();
  expect((await download).suggestedFilename()).toBe('change-log.csv');
  expect(sent(school, 'DataCollectionLogExport')).toEqual([{ from_date: '2026-11-01', until_date: '2026-11-06' }]);

  await openOtherTab(page, 'Requests');
  await page.locator('t-submissions').waitFor();
  await openOtherTab(page, 'Change log');
  // The narrowed range is not kept across the tabs: the log opens again with the 30 days up to the
  // fixed day.
  await expect(button(page, '10/10/2026 - 09/11/2026')).toBeVisible();
});

test('the menu counts who still waits @phone-only', async ({ page, school }) => {
  const { parent } = familyOf(school);
  const desk = deskOf(school.school);
  // Counted before the new request goes in, so the badge must show one more now and this number
  // again once the request is decided.
  const others = desk.withChanges.length;
  desk.submit(desk.fileOf('contact', parent), { preferred_forename: 'Mimi' }, named('contact', parent));
  const entry = homeMenu(page).getByRole('listitem').filter({ hasText: 'Data updates' }).last();
  await arrive(page, 'employee');
  await expect(entry.locator('.badge')).toHaveText(`${others + 1}`);
  await entry.click();
  await page.getByRole('link', { name: fullName(parent) }).click();
  await button(page, 'Accept: Preferred first name').click();
  await expect(page.getByText('There are no changes to check.')).toBeVisible();
  await button(page, 'Home').click();
  await expect(entry.locator('.badge')).toHaveText(`${others}`);
});
