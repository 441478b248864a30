import type { Page } from '@playwright/test';
import type { Visits } from '../every-page/visits.ts';
import { button, choice, kind, picker } from './writing.ts';

/** A school's mood can take away the right to write or the people to write to; the way then ends at that step. */
async function openComposer(page: Page, settle: () => Promise<unknown>): Promise<void> {
  await page.goto('/#!/communicator/mailbox');
  await page.locator('communicator').waitFor();
  const steps = [
    button(page, 'New message'),
    picker(page).getByRole('listitem').getByRole('checkbox').first(),
    button(picker(page), 'Next'),
    kind(page, 'Parents'),
    button(choice(page), 'Next'),
  ];
  for (const step of steps) {
    await settle();
    await page.locator('[role=dialog] > b-loader').waitFor({ state: 'detached' });
    if (!(await step.count()) || (await step.isDisabled())) return;
    await step.click();
  }
  await page.locator('f-send').waitFor();
}

export const visits: Visits = {
  'communicator.send': () => [{ accounts: ['employee'], open: openComposer }],
};
