import type { Page } from '@playwright/test';
import type { Visits } from '../every-page/visits.ts';
import { button, choice, kind, pickLearners } from './writing.ts';

/** An address that is typed needs nothing of the school, whatever its mood. */
async function openComposer(page: Page): Promise<void> {
  await page.goto('/#!/communicator/mailbox');
  await pickLearners(page, 1);
  await kind(page, 'Other addresses').click();
  await choice(page).getByRole('textbox', { name: 'Other addresses' }).fill('coach@example.org');
  await button(choice(page), 'Next').click();
  await page.locator('f-send').waitFor();
}

export const visits: Visits = {
  'communicator.send': () => [{ accounts: ['employee'], open: openComposer }],
};
