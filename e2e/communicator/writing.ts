import type { Locator, Page } from '@playwright/test';

/** The steps of a new message, for journeys and the benchmark. */
export const picker = (page: Page) => page.getByRole('dialog', { name: 'Choose people' });
export const choice = (page: Page) => page.getByRole('dialog', { name: 'Choose recipients' });
export const button = (within: Page | Locator, name: string) =>
  within.getByRole('button', { name, exact: true }).last();
export const kind = (page: Page, name: string) => choice(page).locator('recipient-kinds').getByRole('button', { name });
export const candidates = (page: Page) => choice(page).locator('tbody tr:has(label)');
export const editor = (page: Page) => page.locator('f-rich-text [contenteditable]');

export async function openSelect(within: Locator, label: string): Promise<void> {
  const select = within.locator('b-select', { has: within.page().getByText(label, { exact: true }) });
  await select.locator('ng-select').click();
}

/** From the mailbox to the choice of recipients, for the first learners of the picker. */
export async function pickLearners(page: Page, count: number): Promise<void> {
  await button(page, 'New message').click();
  for (let place = 0; place < count; place++)
    await picker(page).getByRole('listitem').nth(place).getByRole('checkbox').check();
  await button(picker(page), 'Next').click();
}

/** From the mailbox to an empty e-mail to the parents of two learners. */
export async function writeToParents(page: Page): Promise<void> {
  await pickLearners(page, 2);
  await kind(page, 'Parents').click();
  await button(choice(page), 'Next').click();
  await editor(page).waitFor();
}

export async function send(page: Page): Promise<void> {
  await button(page, 'Send').click();
  await page.getByRole('button', { name: /^Send messages?$/ }).click();
}
