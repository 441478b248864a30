/*
 * Holds the addresses of two absence pages and fills in a report for a whole day, without sending
 * it.
 */
import type { Page } from '../journey.ts';
import { button } from './day.ts';

export const ABSENCES = '/#!/absence-management/absences';
export const REPORT = '/#!/absence-reporting';

export async function fillReport(page: Page): Promise<void> {
  await page.getByRole('combobox', { name: 'From', exact: true }).click();
  await button(page, 'All day').click();
  await page.getByLabel('Reason for absence').fill('A high temperature');
}
