/*
 * Reads assessment grids as a tutor, a parent and a learner, on wide screens and on phones. The
 * chosen year and tab are followed through a reload, a step back and a turn of the phone. The
 * requests are counted as well, since moving between years and tabs should not ask the school
 * again.
 */
import { devices } from '@playwright/test';
import { childrenOf } from '../../demo-school/accounts.ts';
import { choose } from '../choose.ts';
import { arrive, expect, homeMenu, test } from '../journey.ts';
import { button, sentTo } from '../marksheets/marksheet-page.ts';

const GRIDS = 'Quorvel.AssessmentGrids';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a tutor reads a learner’s grids; the address keeps year and tab, and Back leaves the page', async ({
  page,
  school,
}) => {
  // A learner of Year 9 has an earlier year to change to.
  const { id } = school.school.learners.find(({ yearId }) => yearId === '9')!;
  // Gives Back a page to return to, outside the learner's pages.
  await arrive(page, 'employee', '/#!/marksheets/selections');
  await page.goto(`/#!/student/${id}/assessment/list`);
  await button(page, 'Science').click();
  await expect(page.locator('.subgrids h3')).toHaveText(['Class tests', 'Homework', 'Practical work']);
  await choose(page, 'Year', 'Year 8');
  await button(page, 'Next').click();
  await expect(page).toHaveURL(/year=Year%208&tab=End-of-year%20exams/);
  // The lists must be equally long, so one request has served both the change of year and that of
  // tab.
  expect(sentTo(school, GRIDS)).toMatchObject([{ learner_id: id }]);
  await page.reload();
  await expect(page.getByText('End-of-year exams.')).toBeVisible();
  // A single step must reach the marksheets, so choosing a year or tab may not add steps to the
  // history.
  await page.goBack();
  await expect(page).toHaveURL(/marksheets/);
});

test('a parent reads each child’s grids, and a refusal leads home', async ({ page, school }) => {
  const parent = school.school.accounts.find(({ username }) => username === 'parent')!;
  const [first, second] = childrenOf(parent, school.school);
  await arrive(page, 'parent', '/#!/assessment/list?tab=September%20baseline');
  await expect(page.getByText('Autumn report.')).toBeVisible();
  // Set only after the first child's grids are shown, so that the refusal meets the second child's
  // request.
  school.refuse(GRIDS, 'Not published yet.');
  await page.locator('s-header').getByRole('button', { name: second.forename }).click();
  await expect(page.getByText('Not published yet.')).toBeVisible();
  await expect(homeMenu(page)).toBeVisible();
  expect(sentTo(school, GRIDS)).toMatchObject([{ learner_id: first.id }, { learner_id: second.id }]);
});

test.describe(() => {
  test.use({ userAgent: devices['Pixel 7'].userAgent });

  test('a parent keeps the tab when the phone is turned @phone-only', async ({ page }) => {
    await arrive(page, 'parent', '/#!/assessment/list');
    await button(page, 'Next').click();
    await expect(page.getByText('September baseline.')).toBeVisible();
    // At 844 pixels the grids stand in a table, at 390 in cards. The tab has to outlast the change
    // from one to the other and back.
    await page.setViewportSize({ width: 844, height: 390 });
    await expect(page.locator('grid-table')).toBeVisible();
    await page.setViewportSize({ width: 390, height: 844 });
    await expect(page.locator('.result').first()).toBeVisible();
    await expect(page.getByText('September baseline.')).toBeVisible();
  });

  test('a learner reads cards by year and tab in the demo @phone-only', async ({ page }) => {
    await page.goto('/');
    await button(page, 'See the demo').click();
    await button(page, 'Student demo').click();
    await homeMenu(page).getByText('Assessment').click();
    await expect(page.locator('.result').first()).toContainText('Science');
    // With this user agent the year is a select of the phone's own, so selectOption works on it.
    await page.getByLabel('Year').selectOption('Year 9');
    await expect(page.getByText('Spring report.')).toBeVisible();
    await button(page, 'Next').click();
    await expect(page.getByText('End-of-year exams.')).toBeVisible();
  });
});
