import { homeworkFiles, homeworkOf } from '../../demo-school/homework/set-homework.ts';
import { choose, sortBy } from '../choose.ts';
import type { Learner } from '../../demo-school/school.ts';
import { slowed } from '../care/care-page.ts';
import { arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { pressAfterLostAnswer, seeToast } from '../parts.ts';
import { onMonday } from '../school.ts';
import { LIST, button, dialog, enterDemo, fill, longFile, row, rows, sent } from './homework-page.ts';

onMonday();

/** What nobody has seen yet goes without a question. */
const TAKEN_BACK = /Nobody was asked before Quorvel.HomeworkDelete/;

test("a parent reads a child's homework and downloads its file @phone", async ({ page, school }) => {
  await arrive(page, 'parent', LIST);
  await row(page, 'Science').first().locator('._row').click();
  const file = button(dialog(page, 'Homework details'), 'Worksheet.pdf');
  school.refuse('Quorvel.HomeworkAttachmentFetch', 'Mislaid.');
  await file.click();
  await expect(page.getByText('Mislaid.')).toBeVisible();
  const download = page.waitForEvent('download');
  await file.click();
  expect((await download).suggestedFilename()).toBe('Worksheet.pdf');
  const childId = school.school.parents[0].learnerIds[0];
  expect(sent(school, '')).toEqual([{ format: 2, learner_id: childId }]);
  expect(sent(school, 'Details')).toMatchObject([{ learner_id: Number(childId) }]);
});

test('the list follows the child, also while the page comes @translated', async ({ page, school }) => {
  const choose = async (place: number) => {
    const child = school.school.learners.find(({ id }) => id === school.school.parents[0].learnerIds[place])!;
    await page.getByRole('banner').getByRole('button', { name: child.forename }).click();
    return child;
  };
  const isOf = async ({ id, yearId }: Learner) => {
    await expect(row(page, 'Science').first()).toContainText(new RegExp(`${yearId}[XY]/Sc`));
    expect(sent(school, '').at(-1)).toEqual({ format: 2, learner_id: id });
  };
  await arrive(page, 'parent');
  const letGo = await slowed(page, 'Homework');
  const asked = page.waitForRequest(/Quorvel\.Homework$/);
  await homeMenu(page).getByRole('link', { name: 'Homework' }).click();
  await asked;
  const second = await choose(1);
  await expect(page.getByRole('banner').getByRole('button', { pressed: true })).toHaveText(second.forename);
  letGo();
  await isOf(second);
  await isOf(await choose(0));
});

test('a learner sorts, marks as done and takes it back, and goes to the course @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'learner', LIST);
  await sortBy(page, isMobile, 'Subject and class');
  await expect(rows(page).first()).toContainText('English');
  await sortBy(page, isMobile, 'Subject and class');
  await expect(rows(page).first()).toContainText('Science');

  await rows(page).filter({ hasText: 'Not yet' }).first().locator('._row').click();
  const details = dialog(page, 'Homework details');
  school.refuse('Quorvel.HomeworkCompleted', 'Too late.');
  await button(details, 'Mark as done').click();
  await expect(page.getByText('Too late.')).toBeVisible();
  expect(sent(school, '')).toHaveLength(1);
  await button(details, 'Mark as done').click();
  await button(details, 'Mark as not done').click();
  await expect(button(details, 'Mark as done')).toBeVisible();
  expect(sent(school, 'Completed').map(({ completed }) => completed)).toEqual([true, true, false]);
  await button(details, 'Close').click();

  school.refuse('Quorvel.HomeworkDetails', 'Gone.');
  await row(page, 'Maths').first().locator('._row').click();
  await expect(page.getByText('Gone.')).toBeVisible();
  await expect(details).toBeHidden();

  await row(page, 'Geography').first().locator('._row').click();
  school.delay('Quorvel.ExternalLinkFetch', 1000);
  const opened = page.waitForEvent('popup');
  await button(details, 'Open in Moodle').click();
  await expect(await opened).toHaveURL(/\/course$/);
});

test('a learner sets homework of their own, once after all tries, and deletes it @phone', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  expectError(TAKEN_BACK);
  await arrive(page, 'learner', LIST);
  await button(page, 'Add homework').click();
  const form = dialog(page, 'Add homework');
  await fill(form, 'Piano');
  await choose(form, 'Subject', 'Other');
  await form.locator('[type=file]').setInputFiles(longFile);
  for (const method of ['AttachmentChunkAdd', 'Release']) {
    school.refuse(`Quorvel.Homework${method}`, `No ${method}.`);
    await button(form, 'Add homework').click();
    await expect(page.getByText(`No ${method}.`)).toBeVisible();
  }
  // What can't be taken back for now is taken back later.
  await page.context().setOffline(true);
  await button(form, 'Add homework').click();
  await seeToast(page, 'offline');
  await page.context().setOffline(false);
  await expect(page.getByText('Homework added')).toBeHidden();
  await button(form, 'Add homework').click();
  await expect(form).toBeHidden();
  const own = homeworkOf(school.school).filter(({ activity }) => activity === 'Piano');
  expect(own).toMatchObject([{ subject_id: '-1', due_date: '2026-11-09' }]);
  expect(homeworkFiles.of(own[0].id, school.school).map(({ content }) => content)).toEqual([
    longFile.buffer.toString('base64'),
  ]);

  await loseAnswer(page, 'Quorvel.HomeworkDelete');
  await button(page, 'Piano').click();
  await button(dialog(page, 'Homework details'), 'Delete').click();
  await button(page, 'Yes').click();
  await expect(row(page, 'Piano')).toHaveCount(0);
});

test("a learner's homework whose answer is lost is made once, and released", async ({ page, school }) => {
  await arrive(page, 'learner', LIST);
  await button(page, 'Add homework').click();
  const form = dialog(page, 'Add homework');
  await fill(form, 'Piano');
  await choose(form, 'Subject', 'Other');
  await pressAfterLostAnswer(page, 'Quorvel.HomeworkCreate', button(form, 'Add homework'));
  await expect(form).toBeHidden();
  const own = homeworkOf(school.school).filter(({ activity }) => activity === 'Piano');
  expect(own).toMatchObject([{ available_date: expect.any(String) }]);
});

test('nothing stays of homework whose form a learner leaves before its file has arrived', async ({
  page,
  school,
  expectError,
}) => {
  expectError(TAKEN_BACK);
  await arrive(page, 'learner');
  await page.goto(LIST);
  await button(page, 'Add homework').click();
  const form = dialog(page, 'Add homework');
  await fill(form, 'Piano');
  await choose(form, 'Subject', 'Other');
  await form.locator('[type=file]').setInputFiles(longFile);
  let answer!: () => void;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/api/**', async (route) => {
    if (route.request().postDataJSON()?.method === 'Quorvel.HomeworkAttachmentCreate') await answered;
    await route.fallback();
  });
  const isSent = page.waitForRequest((request) => !!request.postData()?.includes('HomeworkAttachmentCreate'));
  await button(form, 'Add homework').click();
  await isSent;
  await button(form, 'Cancel').click();
  await expect(form).toHaveCount(0);
  answer();
  await expect.poll(() => sent(school, 'Delete')).toHaveLength(1);

  await button(page, 'Add homework').click();
  await fill(form, 'Piano');
  await choose(form, 'Subject', 'Other');
  await form.locator('[type=file]').setInputFiles(longFile);
  school.refuse('Quorvel.HomeworkAttachmentChunkAdd', 'The disk is full.');
  await button(form, 'Add homework').click();
  await seeToast(page, 'The disk is full.');
  await button(form, 'Cancel').click();
  await button(page, 'Yes').click();
  await expect.poll(() => sent(school, 'Delete')).toHaveLength(2);
  expect(sent(school, 'Release')).toEqual([]);
});

test("the demo shows a learner's homework, and says that it cannot mark it @phone", async ({ page }) => {
  await enterDemo(page, 'Student');
  await rows(page).filter({ hasText: 'Not yet' }).first().locator('._row').click();
  await button(page.getByRole('dialog'), 'Mark as done').click();
  await expect(page.locator('b-toast').getByText(/demo/i)).toBeVisible();
  await expect(button(page, 'Delete')).toHaveCount(0);
});
