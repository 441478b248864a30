/*
 * Finds the fields of a report page and carries out its common steps. The specs tick a grouping
 * before they update an overview, and update before they read or export the result.
 */
import { type Page, expect } from '../journey.ts';
import { button } from '../schoolday/day.ts';

export const report = (id: string) => `/#!/analytics/${id}`;
export const select = (page: Page, name: string) => page.locator(`b-select:has([name=${name}])`);
export const applied = (page: Page) => page.locator('b-analytics-filters-info li');

/** Ticks entries of a select that takes several, be it the desktop's list or the phone's own. */
export async function tick(page: Page, name: string, ...labels: string[]): Promise<void> {
  const field = select(page, name);
  // The count below does not wait, so a field that is not there yet would be taken for the
  // desktop's list.
  await field.waitFor();
  if (await field.locator('select').count()) {
    await field.locator('select').selectOption(labels.map((label) => ({ label })));
    return;
  }
  await field.click();
  for (const label of labels) await page.getByRole('option', { name: label, exact: true }).click();
  await page.keyboard.press('Escape');
}

export const toggleFilters = (page: Page) => page.getByRole('button', { name: 'More filters' }).click();

export async function update(page: Page): Promise<void> {
  await button(page, 'Update').click();
  // The button is free again after a refusal too, so this does not prove that the report was
  // drawn.
  await expect(button(page, 'Update')).not.toHaveAttribute('aria-disabled');
}

export async function exported(page: Page): Promise<string> {
  // The wait starts before the click, or a quick download would be missed.
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Export data').click()]);
  return file.suggestedFilename();
}
