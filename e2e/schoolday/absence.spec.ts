/*
 * Tests both ends of an absence: the parent's form that reports it, and the office's page that
 * lists who is missing and writes to the families. A test typically primes the school server with
 * a refusal, a delay, a lost answer or a made-up reply, presses the buttons a person would press,
 * and compares the calls that the server has recorded. What is primed is used up by the next call
 * of its method unless it is marked as lasting, so the place where it is set decides which call it
 * meets.
 */
import { messageFiles } from '../../demo-school/messages/post.ts';
import { fullName } from '../../demo-school/school.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { pressAfterBrokenLine } from '../parts.ts';
import { callsOf } from '../school.ts';
import { ABSENCES, REPORT, fillReport } from './absence-pages.ts';
import { button, onMonday, openDemo, reply, rows, seeToast, sent, switchChild } from './day.ts';

onMonday();

const field = (page: Page, name: string) => page.getByRole('combobox', { name, exact: true });
/**
 * Reads what is there at this moment and does not wait, so the list has to be on the page before
 * it is called.
 */
const names = (page: Page) => rows(page).locator('.name bdi').allInnerTexts();

async function pickDay(page: Page, name: string): Promise<void> {
  await field(page, 'Date').click();
  await page.locator('date-picker').getByRole('button', { name }).click();
}

test('a parent reports an absence with a large file, through a refusal and a broken upload @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'parent', REPORT);
  await button(page, 'Send').click();
  await seeToast(page, 'required fields');
  await fillReport(page);
  await switchChild(page, isMobile, 'Isaac', 'Amara');
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: 'letter.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(9_000_000) });

  // Three presses of Send meet three outcomes. The first report is refused, the second is accepted
  // but its file breaks off, and the third goes through with the whole file.
  school.refuse('Quorvel.ReportLearnerAbsence', 'Not today.');
  await button(page, 'Send').click();
  await seeToast(page, 'Not today.');
  school.refuse('Communicator.AttachmentChunkAdd', 'The disk is full.');
  await button(page, 'Send').click();
  await seeToast(page, 'The disk is full.');
  await button(page, 'Send').click();
  await seeToast(page, 'absence is reported');
  await expect(page).not.toHaveURL(/absence/);

  const report = {
    learner_id: school.school.learners[1].id,
    reason: 'A high temperature',
    start: '2026-11-09 00:00',
    end: '2026-11-09 23:59',
    has_attachments: true,
  };
  // Half a letter can't be taken back, so its report is made anew.
  expect(sent(school, 'ReportLearnerAbsence')).toEqual([report, report, report]);
  // Taking the first call apart and expecting nothing in the rest proves that the upload was
  // finished once, for the message whose files are looked up next.
  const [{ message_id }, ...more] = callsOf()(school, 'Communicator.AttachmentsFinished');
  expect(more).toEqual([]);
  expect(messageFiles.of(message_id, school.school)).toMatchObject([{ filename: 'letter.pdf' }]);
});

test('a report whose file the school refuses is not made again without the file @phone', async ({ page, school }) => {
  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  const letter = { name: 'letter.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(10) };
  await page.locator('input[type=file]').setInputFiles(letter);
  // The refusal comes at the start of the upload, when the report itself has been accepted
  // already. The second Send therefore has no new report to make: it ends the one that was begun,
  // which is why both calls are counted once below.
  school.refuse('Communicator.AttachmentCreate', 'No such files.');
  await button(page, 'Send').click();
  await seeToast(page, 'No such files.');
  await button(page, 'Show the attachment').click();
  await button(page, 'Remove: letter.pdf').click();
  await button(page, 'OK').click();
  await button(page, 'Send').click();
  await seeToast(page, 'absence is reported');
  expect(sent(school, 'ReportLearnerAbsence')).toHaveLength(1);
  expect(callsOf()(school, 'Communicator.AttachmentsFinished')).toHaveLength(1);
});

test('a report that ends late leaves the page that is open by then', async ({ page, school }) => {
  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  school.delay('Quorvel.ReportLearnerAbsence', 8000);
  await button(page, 'Send').click();
  await page.goto('/#!/timetable/list');
  // Nobody waits for it any longer. It may still be refused, and then the words would be lost.
  await button(page, 'Yes').click();
  await seeToast(page, 'absence is reported');
  // A page change that must not happen gives no event to wait for, so the test gives it 800
  // milliseconds to show itself.
  await page.waitForTimeout(800);
  await expect(page).toHaveURL(/timetable/);
  expect(sent(school, 'ReportLearnerAbsence')[0]).not.toHaveProperty('has_attachments');
});

test('an absence of whole days says so, and one that starts after its end asks for the end again', async ({
  page,
  school,
}) => {
  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  await expect(field(page, 'From')).toHaveText('09/11/2026');
  const pickIn = async (name: string, day: string) => {
    await field(page, name).click();
    await page.locator('date-picker').getByRole('button', { name: day }).click();
    await page.keyboard.press('Escape');
  };
  await pickIn('To', 'Wednesday, 11 November');
  await expect(field(page, 'To')).toHaveText('11/11/2026');
  await expect(page.locator('b-date-time-select').last()).toContainText('All day');
  // The end stands at 11 November, so a start on the 12th would lie after it. The form empties the
  // end instead of moving it, and Send then finds a required field missing.
  await pickIn('From', 'Thursday, 12 November');
  await expect(field(page, 'To')).toHaveText('Choose when it ends');
  await button(page, 'Send').click();
  await seeToast(page, 'required fields');
  expect(sent(school, 'ReportLearnerAbsence')).toEqual([]);

  // Whoever taps only the days, be it in the evening, means the whole of them.
  await arrive(page, 'parent', REPORT);
  await pickIn('From', 'Thursday, 12 November');
  await pickIn('To', 'Thursday, 12 November');
  await page.getByLabel('Reason for absence').fill('A high temperature');
  await button(page, 'Send').click();
  await seeToast(page, "Isaac's absence is reported");
  // One day picked twice with no time gives 00:00 to 23:59 of that day, and not a report of no
  // length.
  expect(sent(school, 'ReportLearnerAbsence')).toMatchObject([{ start: '2026-11-12 00:00', end: '2026-11-12 23:59' }]);
});

test('a teacher who is a parent too gets the report once a child is chosen', async ({ page }) => {
  await arrive(page, 'staffparent', REPORT);
  // With no child chosen the address of the report leads to the home page. The same address works
  // further down, after Arjun is chosen.
  await expect(page).toHaveURL(/#!\/$/);
  await button(page, 'Arjun').click();
  await expect(homeMenu(page).getByRole('link', { name: 'Attendance' })).toBeVisible();
  await page.goto(REPORT);
  await expect(button(page, 'Send')).toBeVisible();
});

test('a report goes to the child who was chosen last, however late her photo comes @translated', async ({
  page,
  school,
}) => {
  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  // The delay holds for each later call too, which keeps the choice of Amara busy while the report
  // is submitted. Sending must go by the child who was pressed and not by Isaac, who was shown
  // before.
  school.delay('Quorvel.LearnerPhotos', 1500, { lasting: true });
  await button(page, 'Amara').click();
  await expect(button(page, 'Amara')).toHaveAttribute('aria-busy', 'true');
  // Not by its role, which a page at rest does not tell.
  await page.locator('f-absence-report [type=submit]').click();
  await seeToast(page, 'absence is reported');
  expect(sent(school, 'ReportLearnerAbsence')).toMatchObject([{ learner_id: school.school.learners[1].id }]);
});

test('the office sorts and filters the absences, and writes to all their families', async ({ page, school }) => {
  await arrive(page, 'employee', ABSENCES);
  await expect(page.getByText('Updated 2 minutes ago')).toBeVisible();
  const asSent = await names(page);
  // The first press sorts by name and the second brings back the order in which the list came. A
  // refresh after each press shows that the chosen order survives a new list.
  await button(page, 'Learner').click();
  await button(page, 'Refresh').click();
  await seeToast(page, 'up to date');
  // The list is copied before it is sorted, because sort changes the array in place and asSent is
  // compared again later.
  expect(await names(page)).toEqual([...asSent].sort((one, other) => one.localeCompare(other)));
  await button(page, 'Learner').click();
  await button(page, 'Refresh').click();
  await seeToast(page, 'up to date');
  expect(await names(page)).toEqual(asSent);

  await button(page, 'Learner').click();
  const [first] = [...asSent].sort((one, other) => one.localeCompare(other));
  await expect(rows(page).first()).toContainText(first);
  await rows(page).first().locator('.name').click();
  await expect(page.getByRole('dialog', { name: `Contacts of ${first}` })).toBeVisible();
  await page.keyboard.press('Escape');

  await page.locator('absences b-select').click();
  // Pressing the option takes Year 7 out of the choice, as the count of zero for its rows further
  // down shows.
  await page.getByRole('option', { name: 'Year 7' }).click();
  school.delay('Quorvel.AbsenceManagement', 500);

  // Three families come back: one with an empty list of problems, one with no list and one with a
  // problem. The first two count as reachable, hence 2 messages and 1 that can't be contacted.
  school.answer(
    'Quorvel.AbsenceManagementContact',
    reply({ messages: [{ problems: [] }, {}, { problems: ['None'] }] }),
  );
  await button(page, 'Text all').click();
  await expect(page.getByText("Send 2 messages (1 can't be contacted)")).toBeVisible();
  await expect(page.getByRole('dialog')).toContainText('Text all / 09/11/2026');
  await expect(rows(page).filter({ hasText: 'Year 7' })).toHaveCount(0);
  school.answer('Quorvel.AbsenceManagementContact', reply({ error: 'No credit left.' }));
  await button(page, 'Yes').click();
  await seeToast(page, 'No credit left.');
  await button(page, 'Yes').click();
  await seeToast(page, 'Done');
  // The call in the middle is the send that was refused for lack of credit. The one that succeeded
  // must go to exactly the learners of the preview, with nothing changed but the preview flag.
  const [preview, , last] = sent(school, 'AbsenceManagementContact');
  expect(last).toEqual({ ...preview, preview: false });
  await expect(rows(page)).toHaveCount((last['learner_ids'] as string[]).length);
  // The list is read on arrival, by two refreshes, before the preview and after the messages,
  // which makes five.
  await expect.poll(() => sent(school, 'AbsenceManagement').length).toBe(5);

  school.answer('Quorvel.AbsenceManagementContact', reply({ messages: [{ problems: ['None'] }] }));
  await button(page, 'Email all').click();
  await seeToast(page, 'None of these families');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('an absent child without a year group is listed, and written about, until years are chosen', async ({
  page,
  school,
}) => {
  const absences = [{ learner_id: '999999', marks: { am: 'N' }, email: { available: true } }];
  // The reply stays in force for each read, so the row disappears at the end because of the years
  // chosen and not because the list has changed.
  school.answer('Quorvel.AbsenceManagement', reply({ absences }), { lasting: true });
  school.answer('Quorvel.AbsenceManagementContact', reply({ messages: [{}] }));
  await arrive(page, 'employee', ABSENCES);
  await expect(rows(page)).toHaveCount(1);
  await button(page, 'Email all').click();
  await expect.poll(() => sent(school, 'AbsenceManagementContact')).toMatchObject([{ learner_ids: ['999999'] }]);
  await button(page, 'No').click();
  await page.locator('absences b-select').click();
  await page.getByRole('option', { name: 'Year 7' }).click();
  await page.keyboard.press('Escape');
  await expect(rows(page)).toHaveCount(0);
});

test('a refused choice of years is taken back, and nobody is written to', async ({ page, school }) => {
  await arrive(page, 'employee', ABSENCES);
  const before = await names(page);
  await page.locator('absences b-select').click();
  await page.getByRole('option', { name: 'Year 7' }).click();
  // The new choice of years is applied by reading the list again. When that read is refused, the
  // old choice and the old rows come back, and no preview is asked for.
  school.refuse('Quorvel.AbsenceManagement', 'Not today.');
  await button(page, 'Email all').click();
  await seeToast(page, 'Not today.');
  await expect(page.locator('absences b-select')).toContainText('Year 7');
  expect(await names(page)).toEqual(before);
  expect(sent(school, 'AbsenceManagementContact')).toEqual([]);
});

test('a row keeps its place after a message to one family, whatever the school lists by then', async ({
  page,
  school,
}) => {
  // A fake clock is needed because the test later moves ten minutes ahead without waiting for
  // them.
  await page.clock.install({ time: school.clock! });
  await arrive(page, 'employee', ABSENCES);
  const before = await names(page);
  const { id } = school.school.learners.find((learner) => fullName(learner) === before[1])!;
  const absences = [{ learner_id: id, marks: { am: 'N' }, email: { available: true } }];
  // The list is read before the message and after it.
  school.delay('Quorvel.AbsenceManagement', 0);
  // The delay of zero goes with the first read, which brings the real list, so this reply is left
  // for the read after the message. It lists just the second child.
  school.answer('Quorvel.AbsenceManagement', reply({ absences }));
  await button(page, 'Email').first().click();
  await seeToast(page, `to the family of ${before[0]}`);
  await expect.poll(() => sent(school, 'AbsenceManagement').length).toBe(3);
  // Whoever is back in school keeps the row, and is written to no more.
  await expect(button(page, 'Email')).toHaveCount(1);
  expect(await names(page)).toEqual(before);
  // The new list is 120 seconds old. The 600,000 milliseconds that run later add ten minutes, so
  // the page says 12.
  school.answer('Quorvel.AbsenceManagement', reply({ absences, age_in_seconds: 120 }));
  await button(page, 'Email all').click();
  await expect.poll(() => sent(school, 'AbsenceManagementContact').at(-1)).toMatchObject({ learner_ids: [id] });
  await button(page, 'No').click();
  await page.clock.runFor(600_000);
  await expect(page.getByText('Updated 12 minutes ago')).toBeVisible();
});

test('families are written to about who is absent by now, not about who was when the list came', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', ABSENCES);
  const listed = await names(page);
  // Any learner who is not listed will do. The reply below puts this one in place of the whole
  // list, so a message to the old rows would show up as a wrong id.
  const missing = school.school.learners.find((learner) => !listed.includes(fullName(learner)))!;
  const absences = [{ learner_id: missing.id, marks: { am: 'N' }, email: { available: true } }];
  school.answer('Quorvel.AbsenceManagement', reply({ absences }));
  await button(page, 'Email all').click();
  await expect(button(page, 'Yes')).toBeVisible();
  expect(sent(school, 'AbsenceManagementContact')).toMatchObject([{ learner_ids: [missing.id], preview: true }]);
  await button(page, 'No').click();
  expect(await names(page)).toEqual([fullName(missing)]);
  // Now the read before the message finds nobody. The single family is left alone, and the count
  // of contact calls stays at the 1 from the preview.
  school.answer('Quorvel.AbsenceManagement', reply({ absences: [] }));
  await button(page, 'Email').click();
  await seeToast(page, 'no longer marked absent');
  expect(sent(school, 'AbsenceManagementContact')).toHaveLength(1);
});

test('nobody is written to, and nothing is reported, a second time unasked after a lost answer', async ({
  page,
  school,
  expectError,
}) => {
  // The browser logs an error of its own when a connection is dropped. It is expected here and
  // must not fail the test.
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', ABSENCES);
  await pressAfterBrokenLine(school, 'Quorvel.AbsenceManagementContact', button(page, 'Email').first());
  await button(page, 'Add to the log').first().click();
  await page.getByLabel('What was done').fill('Spoke to her father');
  await pressAfterBrokenLine(school, 'Quorvel.AbsenceManagementLogActivity', button(page, 'Add'));
  await button(page, 'Email all').click();
  await expect(button(page, 'Yes')).toBeVisible();
  school.drop('Quorvel.AbsenceManagementContact');
  await button(page, 'Yes').click();
  await seeToast(page, "isn't known");
  // The count is taken before the dialog closes, because closing it after an unknown outcome reads
  // the list once more.
  const listed = sent(school, 'AbsenceManagement').length;
  await button(page, 'No').click();
  // Whether it was sent stands in the log.
  await expect.poll(() => sent(school, 'AbsenceManagement').length).toBeGreaterThan(listed);
  // What goes another way, or is about another child, is no second try.
  await button(page, 'Text all').click();
  await button(page, 'Yes').click();
  await expect
    .poll(() => sent(school, 'AbsenceManagementContact').at(-1))
    .toMatchObject({ transport: 'sms', preview: false });
  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  await pressAfterBrokenLine(school, 'Quorvel.ReportLearnerAbsence', button(page, 'Send'));
  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  const letter = { name: 'letter.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(10) };
  await page.locator('input[type=file]').setInputFiles(letter);
  await pressAfterBrokenLine(school, 'Quorvel.ReportLearnerAbsence', button(page, 'Send'));
  await expect.poll(() => callsOf()(school, 'Communicator.AttachmentsFinished')).toHaveLength(1);

  await arrive(page, 'parent', REPORT);
  await fillReport(page);
  // The unknown outcome belongs to Isaac's report. After the switch to Amara, one press of Send
  // has to be enough.
  school.drop('Quorvel.ReportLearnerAbsence');
  await button(page, 'Send').click();
  await seeToast(page, "isn't known");
  await switchChild(page, false, 'Isaac', 'Amara');
  await button(page, 'Send').click();
  await seeToast(page, "Amara's absence is reported");
});

test('a family is written to about the day that is listed, and what was done is logged once', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', ABSENCES);
  const email = button(page, 'Email').first();
  // A second of delay leaves time to see the table locked while the new day loads. Until then its
  // rows still belong to the old day and must not be acted on.
  school.delay('Quorvel.AbsenceManagement', 1000);
  await pickDay(page, 'Friday, 6 November');
  const table = page.locator('t-absence-management ui-table');
  await expect(table).toHaveAttribute('inert');
  await expect(button(page, 'Email all')).toBeDisabled();
  await expect(table).not.toHaveAttribute('inert');
  school.refuse('Quorvel.AbsenceManagement', 'Not today.');
  await pickDay(page, 'Thursday, 5 November');
  await seeToast(page, 'Not today.');
  // A refused day is taken back, so the field agrees with the rows that stay, those of 6 November.
  await expect(field(page, 'Date')).toHaveText('06/11/2026');

  // Lets the read before the message through and saves the refusal for the read after it. The
  // message has gone by then, so its success is still told.
  school.delay('Quorvel.AbsenceManagement', 0);
  school.refuse('Quorvel.AbsenceManagement', 'Not again.');
  await email.click();
  await seeToast(page, 'Not again.');
  await seeToast(page, 'Message sent');
  expect(sent(school, 'AbsenceManagementContact')).toEqual([
    { learner_id: expect.any(String), transport: 'email', preview: false, date: '2026-11-06' },
  ]);

  await pickDay(page, 'Monday, 9 November');
  await expect(button(page, 'Email all')).toBeEnabled();
  await button(page, 'Add to the log').first().click();
  await button(page, 'Add').click();
  await seeToast(page, 'write something');
  await page.getByLabel('What was done').fill('Spoke to her father');
  school.refuse('Quorvel.AbsenceManagementLogActivity', 'Not saved.');
  await button(page, 'Add').click();
  await seeToast(page, 'Not saved.');
  // The entry itself is saved this time and the refusal hits the list read after it. The dialog
  // still closes, for a second press would log the same thing twice.
  school.refuse('Quorvel.AbsenceManagement', 'Not now.');
  await button(page, 'Add').click();
  await seeToast(page, 'Not now.');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await button(page, 'Refresh').click();
  await expect(rows(page).first()).toContainText('11:15 - Spoke to her father');
});

test('the demo lists contacts and missing registers, and says that it keeps no log', async ({ page }) => {
  await openDemo(page, 'Teacher', ABSENCES);
  await button(page, 'Amara Osei').click();
  await expect(page.getByRole('dialog', { name: 'Contacts of Amara Osei' }).locator('tbody tr')).toHaveText([
    /1\s+Mrs Ama Osei/,
    /2\s+Mr Kwame Osei/,
  ]);
  await page.keyboard.press('Escape');
  await button(page, 'Add to the log').first().click();
  await page.getByLabel('What was done').fill('Rang home');
  await button(page, 'Add').click();
  await seeToast(page, "can't be done in the demo");
  await button(page, 'Cancel').click();
  await button(page, 'Yes').click();
  await page.getByRole('main').getByRole('button', { name: 'Registers' }).click();
  await expect(rows(page).first()).toContainText('09/11/2026 08:55');
});

test('a window of 740 pixels goes home', async ({ page, school }) => {
  await page.setViewportSize({ width: 740, height: 900 });
  await arrive(page, 'employee', ABSENCES);
  await expect(homeMenu(page)).toBeVisible();
  expect(sent(school, 'AbsenceManagement')).toEqual([]);

  // One that gets so narrow later keeps the page, but not the tabs, which would lead home.
  await page.setViewportSize({ width: 1280, height: 800 });
  await arrive(page, 'employee', ABSENCES);
  await expect(page.locator('page-tabs')).toBeVisible();
  await page.setViewportSize({ width: 740, height: 900 });
  await expect(page.locator('page-tabs')).toHaveCount(0);
  await expect(page.locator('absences')).toBeVisible();
});

test('the office is told when contacts, registers or absences are refused', async ({ page, school }) => {
  await arrive(page, 'employee', ABSENCES);
  school.refuse('Quorvel.Contacts', 'No contacts today.');
  await button(page, 'Amara Osei').click();
  await seeToast(page, 'No contacts today.');
  await expect(page.getByRole('dialog').locator('ui-empty')).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();

  await page.getByRole('main').getByRole('button', { name: 'Registers' }).click();
  await expect(rows(page).first()).toContainText('09/11/2026 08:55');
  school.refuse('Quorvel.RegistersMissing', 'No registers today.');
  await button(page, 'Refresh').click();
  await seeToast(page, 'No registers today.');
  // A refused refresh leaves the rows that were there, unlike a refused change of tab below, which
  // leads away from the page.
  await expect(rows(page).first()).toContainText('09/11/2026 08:55');

  school.refuse('Quorvel.AbsenceManagement', 'No absences today.');
  await button(page, 'Absences').click();
  await seeToast(page, 'No absences today.');
  await expect(page).not.toHaveURL(/absence/);
});

test('Back from an open calendar asks in view whether to leave the report @phone', async ({ page }) => {
  // Arrives at home first, so that there is a page in the history for Back to go to.
  await arrive(page, 'parent');
  await page.goto(REPORT);
  await fillReport(page);
  await field(page, 'To').click();
  await page.goBack();
  await button(page, 'No').click();
  // The calendar no longer covers the question, and the answer No puts the focus back on the field
  // it was opened from.
  await expect(field(page, 'To')).toBeFocused();
  await expect(page.getByLabel('Reason for absence')).toHaveValue('A high temperature');
});

test('a report outlasts a turn of the device, and the demo says that it sends none @phone', async ({ page }) => {
  await openDemo(page, 'Parent', REPORT);
  await fillReport(page);
  const { width, height } = page.viewportSize()!;
  await page.setViewportSize({ width: height, height: width });
  await button(page, 'Send').click();
  await seeToast(page, "can't be done in the demo");
  await expect(page.getByLabel('Reason for absence')).toHaveValue('A high temperature');
});
