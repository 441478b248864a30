import { choose } from '../choose.ts';
import { type Page, expect, test } from '../journey.ts';
import { NOW, button, dialog, enterDemo, fill, row, rows, shortFile, tick } from './homework-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const demoNotice = (page: Page) => page.locator('b-toast').getByText(/demo/i);

test('the demo copies, marks and removes homework @phone', async ({ page }) => {
  await enterDemo(page, 'Teacher');
  await button(rows(page).last(), /^Copy/).click();
  await button(dialog(page, 'Add copied homework'), 'Next').click();
  await tick(page, 0);
  await button(page.getByRole('dialog').last(), 'Add homework').click();
  await expect(page.getByText('Homework published')).toBeVisible();

  await button(rows(page).last(), /^Learners/).click();
  const learner = page.getByRole('dialog').locator('tbody tr').nth(3);
  for (const mark of [button(learner, 'Yes'), button(learner, /^Issue/)]) {
    await mark.click();
    await expect(mark).toHaveAttribute('aria-pressed', 'true');
  }
  await button(page, 'OK').click();

  await button(rows(page).last(), /^Remove/).click();
  const deleted = page.waitForResponse(/HomeworkDelete/);
  await button(page, 'Yes').click();
  expect((await deleted).ok()).toBe(true);
  await expect(button(rows(page).last(), /^Remove/)).toBeEnabled();
});

test("the demo's parent reads what is due today, and is told that it has no files @phone", async ({ page }) => {
  await page.clock.setSystemTime(new Date(2027, 1, 11, 18));
  await enterDemo(page, 'Parent');
  await expect(row(page, 'today').first()).toContainText('11/02/2027');
  await rows(page).first().locator('._row').click();
  await button(dialog(page, 'Homework details'), 'Worksheet.pdf').click();
  await expect(demoNotice(page)).toBeVisible();
  await expect(button(page, 'Delete')).toHaveCount(0);
});

test("the demo's learner sets homework, but without a file @phone", async ({ page }) => {
  await page.clock.setSystemTime(NOW);
  await enterDemo(page, 'Student');
  await button(page, 'Add homework').click();
  const form = dialog(page, 'Add homework');
  await fill(form, 'Piano');
  await choose(form, 'Subject', 'Other');
  await form.locator('[type=file]').setInputFiles(shortFile);
  await button(form, 'Add homework').click();
  await expect(demoNotice(page)).toBeVisible();
  await button(form, 'Show the attachment').click();
  await button(page, 'Remove: Notes.txt').click();
  await button(page, 'OK').click();
  await button(form, 'Add homework').click();
  await expect(page.getByText('Homework added')).toBeVisible();
});

test("the demo's register sets homework @phone", async ({ page }) => {
  await page.clock.setSystemTime(NOW);
  await enterDemo(page, 'Teacher');
  await page.goto('/#!/registers');
  await page.locator('l-lessons button').first().click();
  await page.locator('.l-register__trow').first().locator('button.photo').click();
  await button(page.getByRole('main'), 'Homework').click();
  const form = dialog(page, 'Add homework');
  await fill(form, 'Leaves');
  await button(form, 'Add homework').click();
  await expect(page.getByText('Homework published')).toBeVisible();
});
