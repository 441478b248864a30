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

/** Empties a `b-select`. */
export async function clear(within: Page | Locator, label: string): Promise<void> {
  const field = within.getByRole('combobox', { name: label, exact: true });
  if (await field.evaluate((element) => element instanceof HTMLSelectElement)) await field.selectOption('');
  else await field.locator('xpath=ancestor::b-select').locator('.ng-clear-wrapper').click();
}

/** Opens a date field and presses these cells of its picker: a day is called "Friday, 6 November 2026". */
export async function pickInPicker(page: Page, label: string, ...cells: string[]): Promise<void> {
  await page.getByRole('combobox', { name: label, exact: true }).click();
  for (const cell of cells) await page.locator('date-picker .grid').getByRole('button', { name: cell }).click();
}

/** Ticks the first learners in a report's picker. */
export async function pickLearners(page: Page, count: number): Promise<void> {
  await page.getByRole('combobox', { name: 'Learners' }).click();
  const picker = page.getByRole('dialog', { name: 'Choose learners' });
  for (let place = 0; place < count; place++)
    await picker.getByRole('listitem').nth(place).getByRole('checkbox').check();
  await picker.getByText('Close', { exact: true }).click();
}

/** Picks a member of staff in the header's switch. */
export async function switchTeacher(page: Page, name: string): Promise<void> {
  await page.locator('pr-switch').getByRole('button').first().click();
  await page.getByRole('option').first().waitFor();
  await page.keyboard.type(name);
  await page.getByRole('option', { name }).click();
}

/** Sorts a table by a column, each time the other way round: by its head, or on a phone by the field above its cards. */
export async function sortBy(page: Page, isMobile: boolean, column: string): Promise<void> {
  if (!isMobile) return page.getByRole('button', { name: column, exact: true }).click();
  const field = page.getByLabel('Sort by');
  const chosen = await field.locator('option:checked').textContent();
  if (chosen === column) await page.getByRole('button', { name: 'Turn the order round' }).click();
  else await field.selectOption(column);
}
