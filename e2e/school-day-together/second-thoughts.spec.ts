/*
 * Begins a move to a page that never finishes loading, then carries on with the feature left
 * behind, whose learners must still be there. It guards against clearing them when a move starts
 * instead of when it is completed.
 */
import { type Page, arrive, expect, holdCall, test } from '../journey.ts';
import { onMonday, rows } from '../schoolday/day.ts';

onMonday();

/** Sets out for another feature's page, whose load never ends. */
async function beginToLeave(page: Page): Promise<void> {
  // The hold and the wait must both be in place before the address changes, or the request could
  // slip through unheld or unseen.
  await holdCall(page, 'Quorvel.ExternalLinks');
  const asked = page.waitForRequest(/Quorvel\.ExternalLinks/);
  await page.goto('/#!/links/list');
  await asked;
}

test('the behaviour pages still have their learners after a move away is given up', async ({ page }) => {
  await arrive(page, 'employee', '/#!/behaviour/search');
  await page.locator('b-student-search').first().waitFor();
  await beginToLeave(page);
  await page.locator('pick-buttons').getByRole('button', { name: 'achievement' }).click();
  await expect(page.locator('b-student-select').first()).toBeVisible();
});

test('the detention pages still know their learners after a move away is given up', async ({ page }) => {
  await arrive(page, 'employee', '/#!/detentions/sessions');
  const session = await rows(page).first().getByRole('link').getAttribute('href');
  await beginToLeave(page);
  await page.goto(`/${session}`);
  await page.getByRole('button', { name: 'Add learner', exact: true }).click();
  await expect(page.locator('b-student-select').first()).toBeVisible();
});
