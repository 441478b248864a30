/*
 * These tests enter something, try to leave in many ways, and check that the question about
 * unsaved changes comes when it should and that its answer is obeyed. A No must keep both the page
 * and the text, and a later attempt must work again; a Yes must finish the departure that was
 * asked for. Several tests hold back or delay an answer of the school, so that leaving, saving and
 * loading overlap in a fixed order.
 */
import { fieldsOf } from '../../demo-school/push.ts';
import { addFromRow, form } from '../behaviour/record-form.ts';
import { slowed } from '../care/care-page.ts';
import { MAILBOX } from '../communicator/mailbox.ts';
import { writeToParents } from '../communicator/writing.ts';
import { type Page, arrive, expect, homeMenu, signOut, test } from '../journey.ts';
import { scriptPush } from '../push/scripted-push.ts';
import { field, lesson, row } from '../registers/register-page.ts';
import { onMonday } from '../school.ts';
import { REPORT, fillReport } from '../schoolday/absence-pages.ts';

const question = (page: Page) => page.getByRole('dialog', { name: 'Unsaved changes' });
/**
 * The click waits for the dialog, so answering also proves that the question was asked.
 */
const answer = (page: Page, name: 'Yes' | 'No') => question(page).getByRole('button', { name }).click();

onMonday();

test('every way out asks before the marks of a register are lost', async ({ page, school }) => {
  const deliver = await scriptPush(page, school, 'mine');
  await arrive(page, 'employee', '/#!/registers?date=2026-11-09');
  await lesson(page, '10X/Sc, Period 3').click();
  await field(page, 0).waitFor();
  // Nothing has been entered yet, so this step back must go through unasked; a question would
  // stand in the way of the next click.
  await page.goBack();
  await lesson(page, '10X/Sc, Period 3').click();
  // The field turns the small letter into a capital, which is why the checks below expect "L".
  await field(page, 0).fill('l');

  const call = { type: 'employeecallout.new', title: 'Help', body: 'Room 4', specifics: { sender_name: 'Bo' } };
  const inFrench = async () => {
    await page.getByRole('button', { name: 'Settings' }).click();
    await page.getByRole('combobox', { name: 'Language' }).selectOption('Français');
  };
  // Each way out is refused, so the next one starts from the same register with the same unsaved
  // mark. A way that lost the mark, or left without asking, fails in its own round.
  for (const leave of [
    () => page.goBack(),
    () => page.getByRole('button', { name: 'Seating plan' }).click(),
    () => page.getByRole('main').getByRole('link', { name: 'Cancel' }).click(),
    () => page.getByRole('link', { name: 'Main menu' }).click(),
    () => deliver(fieldsOf(call, 'employee', school.school), true),
    () => signOut(page),
    inFrench,
  ]) {
    await leave();
    await answer(page, 'No');
    await expect(question(page)).toBeHidden();
    await expect(field(page, 0)).toHaveValue('L');
  }

  // The details of a learner are held back while a departure is tried and refused. Once released,
  // they must still open, as the refusal kept the page they belong to.
  const load = await slowed(page, 'RegisterTagDetails');
  await row(page, 0).locator('.name').click();
  await page.goBack();
  await answer(page, 'No');
  load();
  await page.getByRole('dialog', { name: 'Learner details' }).getByRole('button', { name: 'Close' }).last().click();

  const asked = page.waitForEvent('dialog');
  // The timer lets evaluate return before the reload opens the browser's own dialog, which would
  // otherwise block the call. Dismissing that dialog keeps the page.
  await page.evaluate('void setTimeout(() => location.reload())');
  await (await asked).dismiss();
  await expect(field(page, 0)).toHaveValue('L');

  await page.getByRole('button', { name: 'Settings' }).click();
  // The refused change of language must not leave "Français" selected in the settings.
  await expect(page.getByRole('combobox', { name: 'Language' }).locator(':checked')).toHaveText('English');
  await page.getByRole('button', { name: 'Log out' }).click();
  await answer(page, 'Yes');
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('whoever leaves while a save runs leaves when it has worked, the way chosen last @phone', async ({
  page,
  school,
}) => {
  const send = async (delay: number) => {
    await page.goto(REPORT);
    await fillReport(page);
    // The delay is set before the click, so the save is still running when the caller goes on to
    // leave.
    school.delay('Quorvel.ReportLearnerAbsence', delay);
    await page.getByRole('button', { name: 'Send', exact: true }).click();
  };
  await arrive(page, 'parent', '/#!/timetable/list');
  await send(3000);
  // The address must stay on the report while the save runs. The calendar is asked for next and
  // replaces the first target, so the test ends there and not on the timetable.
  await page.goBack();
  await expect(page).toHaveURL(/absence/);
  await page.goto('/#!/calendar');
  // The save takes so long that the question opens, and then answers it.
  await expect(question(page)).toBeVisible();
  await expect(question(page)).toBeHidden();
  await expect(page).toHaveURL(/calendar/);
  await expect(page.getByText('absence is reported')).toBeVisible();

  // The save now takes twice as long, and signing out has to wait for it too.
  await send(6000);
  await signOut(page);
  await expect(page.getByLabel('Username')).toBeVisible();
  // Two reports were sent, so two calls must have arrived: none was dropped by leaving and none
  // was sent twice.
  expect(school.calls.filter(({ method }) => method === 'Quorvel.ReportLearnerAbsence')).toHaveLength(2);
});

test('staff who leave unsaved work for their child say so once', async ({ page, school }) => {
  // The rights are changed before the account signs in, which happens in the next line.
  school.school.accounts.find(({ username }) => username === 'staffparent')!.rights = 'all';
  await arrive(page, 'staffparent', '/#!/forms/create-form');
  await page.getByLabel('Form name').fill('Half a name');
  const child = page.getByRole('group', { name: 'Children' }).getByRole('button').first();
  await child.click();
  // Only one answer is given; a second question would remain open and keep the child's menu from
  // appearing.
  await answer(page, 'Yes');
  await expect(homeMenu(page).getByRole('link', { name: 'Attendance' })).toBeVisible();
  await expect(child).toHaveAttribute('aria-pressed', 'true');
});

test('a call that is written while another page loads is not lost to it unasked', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/employeecallout/list?page=sent');
  // Four seconds leave time to open the dialog and write before the messages arrive. Their arrival
  // is what raises the question.
  school.delay('Communicator.Inbox', 4000);
  await page.locator('s-footer').getByText('Messages', { exact: true }).click();
  await page.getByRole('button', { name: 'New', exact: true }).click();
  const text = page.getByRole('dialog').getByLabel('Message');
  await text.fill('By the stairs');
  await answer(page, 'No');
  await expect(text).toHaveValue('By the stairs');
});

test("a dialog of the header's menu stays when the page arrives that was on its way", async ({ page }) => {
  await arrive(page, 'employee', MAILBOX);
  const load = await slowed(page, 'ExternalLinks');
  // The wait is registered before the navigation, so that a quick request is not missed. Awaiting
  // it makes sure the change of page is under way before the dialog opens.
  const asked = page.waitForRequest(/Quorvel\.ExternalLinks$/);
  await page.goto('/#!/links/list');
  await asked;
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Manage groups' }).click();
  const groups = page.getByRole('dialog', { name: 'Groups' });
  await groups.waitFor();
  load();
  await expect(page).toHaveTitle(/links/i);
  await expect(groups).toBeVisible();
  // Back closes the dialog first and leaves the page alone, so the address still names the links.
  await page.goBack();
  await expect(groups).toBeHidden();
  await expect(page).toHaveURL(/links/);
});

test('Back to a page that is visited for the first time works again after a No', async ({ page }) => {
  await arrive(page, 'parent', '/#!/homework/list');
  await page.goto(REPORT);
  // After the reload nothing of the homework page is loaded in the client any more, so Back has to
  // fetch it as if for the first time.
  await page.reload();
  const text = page.getByLabel('Reason for absence');
  await text.waitFor();
  const load = await slowed(page, 'Homework');
  const asked = page.waitForRequest(/Quorvel\.Homework$/);
  await page.goBack();
  await asked;
  // The text is entered after Back has begun to load its target, so the question can come only
  // when that load ends. The No then has to leave the history so that a second Back works.
  await text.fill('Half a sentence');
  load();
  await answer(page, 'No');
  await page.goBack();
  await answer(page, 'Yes');
  await expect(page).toHaveURL(/homework/);
});

const PAGES: [page: string, account: 'employee' | 'parent', open: (page: Page) => Promise<void>, field: string][] = [
  ['an absence report', 'parent', async (page) => void (await page.goto(REPORT)), 'Reason for absence'],
  ['a new form', 'employee', async (page) => void (await page.goto('/#!/forms/create-form')), 'Form name'],
  [
    'a message',
    'employee',
    async (page) => {
      await page.goto(MAILBOX);
      await writeToParents(page);
    },
    'Subject',
  ],
  [
    'a behaviour record',
    'employee',
    async (page) => {
      await page.goto('/#!/behaviour/search');
      await addFromRow(page, 'behaviour');
      await form(page).waitFor();
    },
    'Comments',
  ],
];

for (const [name, account, open, label] of PAGES) {
  test(`Back asks before ${name} is lost, and only if something was entered`, async ({ page }) => {
    await arrive(page, account);
    await open(page);
    const text = page.getByRole('main').getByLabel(label);
    await text.waitFor();
    const address = page.url();
    // With an empty field Back must leave at once. No answer is given here, so a question would
    // leave the field visible.
    await page.goBack();
    await expect(text).toBeHidden();
    await page.goto('/#!/');
    await expect(homeMenu(page)).toBeVisible();

    await open(page);
    await text.fill('Half a sentence');
    // Pulled down on a phone, the page would load anew.
    await expect(page.locator('html')).toHaveCSS('overscroll-behavior-y', 'none');
    await page.goBack();
    await answer(page, 'No');
    await expect(text).toHaveValue('Half a sentence');
    // Back may already have changed the address when the question opens; after a No it must be the
    // one of the form again.
    await expect(page).toHaveURL(address);
    await page.goBack();
    await answer(page, 'Yes');
    await expect(text).toBeHidden();
  });
}
