import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import type { Locator, Page } from '../journey.ts';

export const STAFF = '/#!/forms/employee';
export const TRIP = 'Trip to the science museum';

export const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });
export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });
export const rows = (page: Page) => page.getByRole('main').locator('tbody tr');
export const row = (page: Page, text: string) => rows(page).filter({ hasText: text });
export const sent = (school: SchoolServer, method: string) =>
  school.calls.filter((call) => call.method === `Quorvel.${method}`).map(({ params }) => params);

/** A toast may lie over what is pressed next. */
export async function seeToast(page: Page, text: string): Promise<void> {
  await button(page.locator('b-toast').filter({ hasText: text }).last(), 'Close').click();
}

export async function pickTime(page: Page, label: string, day: string): Promise<void> {
  await page.getByRole('combobox', { name: label }).click();
  for (const name of [day, '09:00', '09:30'])
    await page.locator('date-picker .grid').getByRole('button', { name }).click();
}
