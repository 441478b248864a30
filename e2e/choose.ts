import type { Locator, Page } from '@playwright/test';

/** Chooses in a `b-select`, be it the desktop's list or the phone's own select. */
export async function choose(within: Page | Locator, label: string, option: string): Promise<void> {
  const field = within.getByRole('combobox', { name: label, exact: true });
  if (await field.evaluate((element) => element instanceof HTMLSelectElement)) {
    await field.selectOption({ label: option });
    return;
  }
  await field.locator('xpath=ancestor::b-select').click();
  await field.page().getByRole('option', { name: option, exact: true }).click();
}
