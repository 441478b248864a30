import type { Page } from '../journey.ts';
import { callsOf } from '../school.ts';

export { button, dialog, row, rows, seeToast } from '../parts.ts';

export const STAFF = '/#!/forms/employee';
export const TRIP = 'Trip to the science museum';

export const sent = callsOf('Quorvel.');

export async function pickTime(page: Page, label: string, day: string): Promise<void> {
  await page.getByRole('combobox', { name: label }).click();
  for (const name of [day, '09:00', '09:30'])
    await page.locator('date-picker .grid').getByRole('button', { name }).click();
}
