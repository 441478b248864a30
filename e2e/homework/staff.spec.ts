import { type SetHomework, homeworkFiles, homeworkOf } from '../../demo-school/homework/set-homework.ts';
import { classIdsOf } from '../../demo-school/school.ts';
import { lessonsNow } from '../../demo-school/timetable.ts';
import { choose, pickInPicker } from '../choose.ts';
import { arrive, expect, loseAnswer, test } from '../journey.ts';
import { pressAfterLostAnswer, seeToast } from '../parts.ts';
import { onMonday } from '../school.ts';
import {
  LIST,
  button,
  dialog,
  enterDemo,
  fill,
  fillNew,
  longFile,
  row,
  rows,
  sent,
  shortFile,
  tick,
} from './homework-page.ts';

onMonday();

test('homework whose upload breaks off is released once, and whole @phone', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', LIST);
  await button(page, 'Add homework').click();
  await expect(button(page.getByRole('dialog'), 'Next')).toBeDisabled();
  await tick(page, 0, 1);
  await button(page.getByRole('dialog'), 'Next').click();
  const form = dialog(page, 'Add homework');
  await button(form, 'Add homework').click();
  await expect(form.getByLabel('Title')).toBeFocused();
  await fill(form, 'Leaves');
  await form.getByLabel('Title').press('Enter');
  await expect(form.getByLabel('Class')).toBeFocused();
  await choose(form, 'Class', '10X/Sc');
  await form.getByLabel('Title').press('Enter');
  await expect(form.getByLabel('Class')).toBeFocused();
  await form.getByLabel('Time needed').press('Enter');
  await expect(form.getByRole('combobox', { name: 'Remind me' })).toBeFocused();
  await form.locator('[type=file]').setInputFiles([longFile, shortFile]);

  school.refuse('Quorvel.HomeworkCreate', 'Not now.');
  await button(form, 'Add homework').click();
  await expect(page.getByText('Not now.')).toBeVisible();
  school.refuse('Quorvel.HomeworkAttachmentChunkAdd', 'The line is down.');
  await pressAfterLostAnswer(page, 'Quorvel.HomeworkAttachmentCreate', button(form, 'Add homework'));
  await expect(page.getByText('The line is down.')).toBeVisible();
  await expect(page.locator('[aria-label="Not published"]')).toHaveCount(1);

  school.refuse('Quorvel.HomeworkRelease', 'Still down.');
  school.fail('Quorvel.Homework', 502);
  await button(form, 'Add homework').click();
  await expect(page.getByText('Still down.')).toBeVisible();
  await page.waitForTimeout(800);
  await expect(page).toHaveURL(/homework/);
  await expect(form.getByLabel('Title')).toHaveValue('Leaves');

  await button(form, 'Add homework').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(button(row(page, 'Leaves'), 'Learners: 0/2')).toBeVisible();
  await expect(button(page, 'Not published')).toHaveCount(0);
  expect(sent(school, 'Create').slice(1)).toEqual([
    {
      activity: 'Leaves',
      description: expect.stringContaining('Bring a leaf.'),
      due_date: '2026-11-09',
      format: 1,
      teaching_group_id: expect.any(String),
      learner_ids: [expect.any(String), expect.any(String)],
    },
  ]);
  const files = homeworkFiles.of(homeworkOf(school.school).at(-1)!.id, school.school);
  expect(files.map(({ content }) => content)).toEqual(
    [shortFile, longFile].map(({ buffer }) => buffer.toString('base64')),
  );
});

for (const way of ['Cancel', 'Back'])
  test(`${way} ends an upload after its call, and the homework stays unpublished`, async ({ page, school }) => {
    await arrive(page, 'employee');
    await page.goto(LIST);
    const form = await fillNew(page, 0, 1);
    await form.locator('[type=file]').setInputFiles([longFile, shortFile]);
    let answer!: () => void;
    const answered = new Promise<void>((resolve) => (answer = resolve));
    await page.route('**/api/**', async (route) => {
      if (route.request().postDataJSON()?.method === 'Quorvel.HomeworkAttachmentCreate') await answered;
      await route.fallback();
    });

    await button(form, 'Add homework').click();
    await expect(form.locator('.modal__body')).toHaveAttribute('inert');
    await page.keyboard.press('Escape');
    await expect(form).toBeVisible();
    if (way === 'Cancel') await button(form, 'Cancel').click();
    else {
      await page.goBack();
      await button(page, 'Yes').click();
    }
    await expect(form).toHaveCount(0);
    answer();
    if (way === 'Back') await page.goto(LIST);
    await expect(page.locator('[aria-label="Not published"]')).toHaveCount(1);
    expect([sent(school, 'AttachmentCreate').length, sent(school, 'Release').length]).toEqual([1, 0]);
  });

test('a register sets it for its ticked learners and keeps them @phone', async ({ page, school }) => {
  const lesson = lessonsNow(classIdsOf(school.school.employees[0], school.school), school.school).current!;
  await arrive(page, 'employee', `/#!/registers/register/${lesson.registerId}/marks`);
  const homework = button(page.getByRole('main'), 'Homework');
  await expect(homework).toBeDisabled();
  await page.locator('.l-register__trow').first().locator('button.photo').click();
  const name = await page.locator('.l-register__trow').first().locator('bdi').first().innerText();
  await homework.click();
  const form = dialog(page, 'Add homework');
  for (const part of name.split(' ')) await expect(form).toContainText(part);
  await fill(form, 'Leaves');
  school.refuse('Quorvel.HomeworkRelease', 'Not now.');
  await button(form, 'Add homework').click();
  await expect(page.getByText('Not now.')).toBeVisible();
  await button(form, 'Add homework').click();
  await expect(form).toBeHidden();
  expect(sent(school, 'Create')).toMatchObject([
    { teaching_group_id: lesson.classId, subject: '1', learner_ids: [expect.anything()] },
  ]);
  expect(sent(school, '')).toEqual([]);
  await expect(homework).toBeEnabled();
});

test('staff edit homework that is past, and remove it @phone', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', `${LIST}?page=past`);
  await button(rows(page).first(), /^Edit/).click();
  const form = dialog(page, 'Update homework');
  await form.getByLabel('Title').fill('Second try');
  const { homework_id } = sent(school, 'Details')[0];
  const homework = homeworkOf(school.school).find(({ id }) => id === homework_id)!;
  const { available_date, learners } = homework;
  await expect(form).toContainText(`Stays with its ${learners.length} learners`);
  // A colleague writes more meanwhile.
  homework.description = '<p>Read page 12 too.</p>';
  school.refuse('Quorvel.HomeworkUpdate', 'Locked.');
  await button(form, 'Update homework').click();
  await expect(page.getByText('Locked.')).toBeVisible();
  await button(form, 'Update homework').click();
  await expect(row(page, 'Second try')).toBeVisible();
  expect(sent(school, 'Update').at(-1)).toMatchObject({ description: '<p>Read page 12 too.</p>' });
  expect(sent(school, 'Release')).toEqual([{ homework_id, available_date: available_date!.slice(0, 16) }]);

  school.refuse('Quorvel.HomeworkDelete', 'It stays.');
  await button(page, 'Second try').click();
  await button(dialog(page, 'Homework details'), 'Delete').click();
  await button(page, 'No').click();
  expect(sent(school, 'Delete')).toEqual([]);
  await button(dialog(page, 'Homework details'), 'Delete').click();
  await button(page, 'Yes').click();
  await expect(page.getByText('It stays.')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await loseAnswer(page, 'Quorvel.HomeworkDelete');
  await button(page, 'Remove: Second try').click();
  await button(page, 'Yes').click();
  await expect(row(page, 'Second try')).toHaveCount(0);
});

test('an edited homework keeps a subject that the school has given up @phone', async ({ page, school }) => {
  await page.route('**/api/**', async (route) => {
    if (route.request().postDataJSON()?.method !== 'Quorvel.LoginContext') return route.fallback();
    const response = await route.fetch({ url: route.request().url().replace('school.test', 'localhost') });
    await route.fulfill({ response, body: (await response.text()).replaceAll('"active":true', '"active":false') });
  });
  await arrive(page, 'employee', `${LIST}?page=past`);
  await button(rows(page).first(), /^Edit/).click();
  const form = dialog(page, 'Update homework');
  await expect(form.getByLabel('Title')).not.toHaveValue('');
  const { homework_id } = sent(school, 'Details')[0];
  const { subject_id } = homeworkOf(school.school).find(({ id }) => id === homework_id)!;
  const { name } = school.school.subjects.find(({ id }) => id === subject_id)!;
  await expect(form.locator('b-select').last()).toContainText(name);
  await form.getByLabel('Title').fill('Second try');
  await button(form, 'Update homework').click();
  await expect(row(page, 'Second try')).toBeVisible();
  expect(sent(school, 'Update')).toMatchObject([{ subject: subject_id }]);
});

test('homework that is planned is not due before it is out, and moving the day keeps its time @phone', async ({
  page,
  school,
}) => {
  const isPlanned = ({ owner, due_date }: SetHomework) =>
    owner === school.school.employees[0] && due_date > '2026-11-12';
  const planned = homeworkOf(school.school).find(isPlanned)!;
  Object.assign(planned, { activity: 'Volcanoes', available_date: '2026-11-11 08:30:00' });
  await arrive(page, 'employee', LIST);
  await button(page, 'Edit: Volcanoes').click();
  const form = dialog(page, 'Update homework');
  for (const day of ['Tuesday, 10 November 2026', 'Monday, 9 November 2026']) {
    await pickInPicker(page, 'Due date', day);
    await button(form, 'Update homework').click();
    const sentence = form.getByText('Choose a time before the day on which it is due.');
    // It stands clear of the dialog's foot.
    const isCovered = async () => {
      const { y, height } = (await sentence.boundingBox())!;
      return y + height > (await form.locator('.modal__foot').boundingBox())!.y;
    };
    await expect.poll(isCovered).toBe(false);
  }
  expect(sent(school, 'Update')).toEqual([]);
  await pickInPicker(page, 'Due date', 'Thursday, 12 November 2026');
  await button(form, 'Update homework').click();
  await expect(page.getByText('Homework will be published on 11/11/2026 08:30')).toBeVisible();
  expect(sent(school, 'Release')).toMatchObject([{ available_date: '2026-11-11 08:30' }]);
});

test('a copy that failed goes to those who are ticked at the next try, with its text and its file @phone', async ({
  page,
  school,
}) => {
  // Of such homework the list has no text.
  for (const homework of homeworkOf(school.school)) homework.source = 'MicrosoftTeams';
  await arrive(page, 'employee', LIST);
  await button(rows(page).first(), /^Copy/).click();
  const form = dialog(page, 'Add copied homework');
  await form.getByLabel('Title').fill('Once more');
  await button(form, 'Next').click();
  await tick(page, 0);
  const add = button(page.getByRole('dialog').last(), 'Add homework');
  school.refuse('Quorvel.HomeworkAttachmentClone', 'No room.');
  await add.click();
  await expect(page.getByText('No room.')).toBeVisible();
  await tick(page, 1);
  await loseAnswer(page, 'Quorvel.HomeworkAttachmentClone');
  await add.dblclick();
  await seeToast(page, "isn't known");
  await add.click();
  await expect(page.getByText('Homework published')).toBeVisible();
  const copies = homeworkOf(school.school).filter(({ activity }) => activity === 'Once more');
  expect(
    copies.map(({ id, learners, available_date }) => [
      learners.length,
      homeworkFiles.of(id, school.school).length,
      !!available_date,
    ]),
  ).toEqual([
    [1, 0, false],
    [2, 1, true],
  ]);
});

test('a copy of homework that was due is given another day @phone', async ({ page, school }) => {
  await arrive(page, 'employee', `${LIST}?page=past`);
  await button(rows(page).first(), /^Copy/).click();
  const form = dialog(page, 'Add copied homework');
  await button(form, 'Next').click();
  await expect(form.getByRole('combobox', { name: 'Due date' })).toBeFocused();
  await pickInPicker(page, 'Due date', 'Thursday, 12 November 2026');
  await button(form, 'Next').click();
  await tick(page, 0);
  await button(page.getByRole('dialog').last(), 'Add homework').click();
  await expect(page.getByText('Homework published')).toBeVisible();
  expect(sent(school, 'Create')).toMatchObject([{ due_date: '2026-11-12' }]);
  expect(sent(school, 'Release')[0]).not.toHaveProperty('available_date');
});

test('work is marked as received and as an issue; the report leads to one learner @phone', async ({ page, school }) => {
  await arrive(page, 'employee', LIST);
  await expect(button(rows(page).first(), /^Learners/)).toBeVisible();
  // They go on working while the page stands open, and one leaves.
  for (const { learners } of homeworkOf(school.school)) {
    learners.pop();
    for (const one of learners) one.completed = true;
  }
  const known = Number(/\d+$/.exec(await button(rows(page).first(), /^Learners/).innerText())![0]);
  await button(rows(page).first(), /^Learners/).click();
  await expect(page.getByRole('dialog', { name: `${known - 1} learners with this homework` })).toBeVisible();
  await expect(page.getByRole('dialog')).toContainText('States of matter');
  const learner = page.getByRole('dialog').locator('tbody tr').first();
  await expect(learner.getByRole('img', { name: 'Yes' })).toBeVisible();
  school.refuse('Quorvel.HomeworkReceived', 'Too early.');
  await button(learner, 'Yes').click();
  await expect(page.getByText('Too early.')).toBeVisible();
  await expect(button(learner, 'N/A')).toHaveAttribute('aria-pressed', 'true');
  await button(learner, 'Yes').click();
  await expect(button(learner, 'Yes')).toHaveAttribute('aria-pressed', 'true');
  school.refuse('Quorvel.HomeworkIssue', 'No issues today.');
  await button(learner, /^Issue/).click();
  await expect(page.getByText('No issues today.')).toBeVisible();
  await button(learner, /^Issue/).click();
  await expect(button(learner, /^Issue/)).toHaveAttribute('aria-pressed', 'true');
  expect(sent(school, 'Issue')).toMatchObject([{ has_issue: true }, { has_issue: true }]);
  await button(page, 'OK').click();

  await page.goto(`${LIST}?page=report`);
  await button(page, '10X/Sc').click();
  await button(page, 'Isaac Osei').click();
  await expect(dialog(page, 'Homework')).toContainText('Isaac Osei');
  await expect(dialog(page, 'Homework').locator('tbody tr')).toHaveCount(4);
});

test("a colleague's list is forgotten with the page, and late details open nothing", async ({ page, school }) => {
  await arrive(page, 'employee', LIST);
  await page.getByRole('banner').getByRole('button', { name: 'Helen Marsh' }).click();
  await page.getByRole('combobox', { name: 'Teacher' }).fill('Okoro');
  school.delay('Quorvel.Homework', 1000);
  await page.getByRole('option', { name: 'Daniel Okoro' }).click();
  await expect(page.locator('homework-sheet b-loader')).toBeVisible();
  await expect(rows(page)).toHaveCount(0);
  await expect(rows(page).first()).toContainText('Maths');
  await expect(button(rows(page).first(), /^Edit/)).toBeDisabled();

  school.delay('Quorvel.HomeworkDetails', 1000);
  const details = page.waitForResponse(/HomeworkDetails/);
  await rows(page).first().locator('._row').click();
  await button(page, 'Past').click();
  await details;
  await page.waitForTimeout(300);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await page.goto('/#!/account');
  await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
  await page.goto(LIST);
  await expect(rows(page).first()).toContainText('Science');
});

test('the demo sets homework, and says that it cannot edit @phone', async ({ page }) => {
  await enterDemo(page, 'Teacher');
  await button(rows(page).first(), /^Copy/).waitFor();
  await button(await fillNew(page, 0), 'Add homework').click();
  await expect(page.getByText('Homework published')).toBeVisible();

  await button(rows(page).first(), /^Edit/).click();
  const form = dialog(page, 'Update homework');
  await form.getByLabel('Title').fill('Typed');
  await button(form, 'Update homework').click();
  await expect(page.locator('b-toast').getByText(/demo/i)).toBeVisible();
  await expect(form.getByLabel('Title')).toHaveValue('Typed');
});
