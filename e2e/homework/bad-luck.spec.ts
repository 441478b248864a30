import { rmSync, writeFileSync } from 'node:fs';
import { homeworkFiles, homeworkOf } from '../../demo-school/homework/set-homework.ts';
import { switchTeacher } from '../choose.ts';
import { pressAndAgree, seeToast } from '../parts.ts';
import { arrive, expect, holdCall, homeMenu, loseAnswer, test } from '../journey.ts';
import { onMonday } from '../school.ts';
import { LIST, button, dialog, fillNew, longFile, row, rows, sent, shortFile, tick } from './homework-page.ts';

onMonday();

test('a list that is refused leads home, for every role @phone', async ({ page, school }) => {
  for (const account of ['employee', 'parent', 'learner'] as const) {
    school.refuse('Quorvel.Homework', 'Closed for the holidays.');
    await arrive(page, account, LIST);
    await expect(page.getByText('Closed for the holidays.')).toBeVisible();
    await expect(page).not.toHaveURL(/homework/);
    await expect(homeMenu(page)).toBeAttached();
  }
});

test('homework is listed while the directory of learners is refused', async ({ page, school }) => {
  school.refuse('Quorvel.Learners', 'No names today.', { lasting: true });
  await arrive(page, 'employee', LIST);
  await expect(rows(page).first()).toContainText('Science');
  await expect(page.getByText('No names today.')).toBeVisible();
});

test('whoever turns back from a slow page finds the list of the teacher who is named', async ({ page, school }) => {
  await arrive(page, 'employee', LIST);
  await page.getByRole('banner').getByRole('button', { name: 'Helen Marsh' }).click();
  await page.getByRole('combobox', { name: 'Teacher' }).fill('Okoro');
  await page.getByRole('option', { name: 'Daniel Okoro' }).click();
  await expect(rows(page).first()).toContainText('Maths');

  school.delay('Quorvel.Timetable', 1500);
  const asked = page.waitForRequest((request) => !!request.postData()?.includes('"Quorvel.Timetable"'));
  await page.goto('/#!/timetable/list');
  await asked;
  await page.goBack();
  await expect(rows(page).first()).toContainText('Science');
  await expect(page.getByRole('banner').getByRole('button', { name: 'Helen Marsh' })).toBeVisible();
});

test("a list's dialogs go with it, but a filled form stays", async ({ page }) => {
  await arrive(page, 'employee', `${LIST}?page=report`);
  await button(page, '10X/Sc').click();
  await page.locator('t-homework-report [scope=row] button').first().click();
  await expect(dialog(page, 'Homework')).toBeVisible();
  await page.goto('/#!/student/200002/homework/list');
  await expect(page.locator('t-homework')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await page.goto(LIST);
  const form = await fillNew(page, 0);
  await page.goBack();
  await expect(page.locator('b-student-select')).toHaveCount(0);
  await button(form, 'Add homework').click();
  await expect(page.getByText('Homework published')).toBeVisible();
  await expect(page.locator('t-homework')).toBeVisible();
});

test('a dropped line and a file that has gone cost nothing typed @phone', async ({
  page,
  school,
  expectError,
}, info) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', LIST);
  const form = await fillNew(page, 0);
  const moved = info.outputPath('Moved.txt');
  writeFileSync(moved, 'Soon gone.');
  await form.locator('[type=file]').setInputFiles(moved);
  await form.locator('[type=file]').setInputFiles([longFile, shortFile]);
  rmSync(moved);

  await loseAnswer(page, 'Quorvel.HomeworkCreate');
  await button(form, 'Add homework').click();
  await expect(page.getByText("it isn't known whether this was sent")).toBeVisible();
  await seeToast(page, "it isn't known");
  await expect.poll(() => sent(school, '')).toHaveLength(2);

  school.drop('Quorvel.HomeworkAttachmentChunkAdd');
  // The first is to find the homework.
  school.delay('Quorvel.Homework', 0);
  school.drop('Quorvel.Homework');
  await button(form, 'Add homework').click();
  await expect.poll(() => sent(school, 'AttachmentChunkAdd')).toHaveLength(1);
  await page.waitForTimeout(500);
  await expect(page.locator('b-toast')).toHaveCount(1);

  await button(form, 'Add homework').click();
  await expect(page.getByText('Moved.txt could not be read.')).toBeVisible();
  expect(sent(school, 'Release')).toEqual([]);
  await button(form, 'Show 3 attachments').click();
  await button(page, 'Remove: Moved.txt').click();
  await button(page, 'OK').click();
  await button(form, 'Add homework').click();
  await expect(row(page, 'Leaves')).toBeVisible();
  await expect(form).toBeHidden();
  expect(sent(school, 'AttachmentCreate').map(({ filename }) => filename)).toEqual([
    'Notes.txt',
    'Slides.pdf',
    'Slides.pdf',
  ]);
  expect(homeworkFiles.of(homeworkOf(school.school).at(-1)!.id, school.school)).toHaveLength(2);
  expect(sent(school, 'Create')).toHaveLength(1);
});

test("what broke off while a colleague's homework was shown leads to one's own once the form has gone", async ({
  page,
  school,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', LIST);
  await switchTeacher(page, 'Daniel Okoro');
  await expect(rows(page).first()).toContainText('Maths');
  const form = await fillNew(page, 0);
  await form.locator('[type=file]').setInputFiles(shortFile);
  school.refuse('Quorvel.HomeworkAttachmentCreate', 'The disk is full.');
  school.refuse('Quorvel.Homework', 'Not now.');
  await button(form, 'Add homework').click();
  await seeToast(page, 'The disk is full.');
  await seeToast(page, 'Not now.');
  await button(form, 'Cancel').click();
  await button(page, 'Yes').click();
  await button(dialog(page, 'Choose learners'), 'Close').click();
  await button(page, 'Yes').click();
  await expect(row(page, 'Leaves')).toBeVisible();
});

test('who picks the next learners keeps them when the list can not be read again', async ({ page, expectError }) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', LIST);
  const form = await fillNew(page, 0);
  const breakOff = await holdCall(page, 'Quorvel.Homework');
  await button(form, 'Add homework').click();
  await seeToast(page, 'Homework published');
  await button(page, 'Add homework').click();
  await tick(page, 1);
  await breakOff();
  await seeToast(page, "That didn't work");
  await expect(page.locator('b-student-select').nth(1).getByRole('checkbox')).toBeChecked();
  await expect(page).toHaveURL(/homework/);
});

test('a file leaves the edit form only when the school has deleted it @phone', async ({ page, school }) => {
  await arrive(page, 'employee', LIST);
  await button(rows(page).first(), /^Edit/).click();
  await button(dialog(page, 'Update homework'), 'Show the attachment').click();
  const remove = button(page, 'Remove: Worksheet.pdf');
  school.refuse('Quorvel.HomeworkAttachmentDelete', 'In use.');
  await pressAndAgree(remove, 'Worksheet.pdf');
  await expect(page.getByText('In use.')).toBeVisible();
  await pressAndAgree(remove, 'Worksheet.pdf');
  await expect(remove).toBeHidden();
  expect(homeworkFiles.of(String(sent(school, 'Details')[0]['homework_id']), school.school)).toEqual([]);
});

for (const press of [/^Edit/, /^Learners/])
  test(`homework that a colleague has deleted leaves the list after ${press}`, async ({ page, school }) => {
    await arrive(page, 'employee', LIST);
    const gone = row(page, 'States of matter');
    await gone.waitFor();
    const all = homeworkOf(school.school);
    all.splice(0, all.length, ...all.filter(({ activity }) => activity !== 'States of matter'));
    await button(gone, press).click();
    await expect(page.getByText('This homework is no longer there')).toBeVisible();
    await expect(gone).toHaveCount(0);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

test("a learner's odd list stands, and refusals of the course and of a deletion are told @phone", async ({
  page,
  school,
}) => {
  const description = '<p>Read on.</p><img src="x" onerror="console.error(1)"><script>console.error(2)</script>';
  const past = [
    { id: 1, activity: 'Undated', source: 'SIMS', due_date: null, attachments: null },
    { id: 2, activity: 'W'.repeat(500), due_date: '2026-11-02', link: 'course/2', deletable: true, description },
  ];
  const result = { success: true, hidden_fields: ['received'], homework: { past } };
  school.answer('Quorvel.Homework', { result }, { lasting: true });
  await page.route('**/x', (route) => route.fulfill({ status: 204 }));
  await arrive(page, 'learner', LIST);
  await expect(page.locator('ui-empty')).toBeVisible();
  await page.goto(`${LIST}?page=past`);
  await expect(rows(page).last()).toContainText('Undated');
  await expect(rows(page).last().locator('homework-mark')).toHaveCount(1);
  expect((await rows(page).first().boundingBox())!.width).toBeLessThan(page.viewportSize()!.width);

  await rows(page).first().locator('._row').click();
  const details = dialog(page, 'Homework details');
  await expect(details).toContainText('Read on.');
  school.refuse('Quorvel.ExternalLinkFetch', 'No course.');
  await button(details, 'Open in Moodle').click();
  await expect(page.getByText('No course.')).toBeVisible();
  await expect.poll(() => page.context().pages()).toHaveLength(1);
  school.refuse('Quorvel.HomeworkDelete', 'It stays.');
  await button(details, 'Delete').click();
  await button(page, 'Yes').click();
  await expect(page.getByText('It stays.')).toBeVisible();
  await expect(details).toBeHidden();
  await expect(rows(page)).toHaveCount(2);
});
