import type { Username } from '../../demo-school/accounts.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Locator, type Page, arrive } from '../journey.ts';

export const MONDAY = new Date(2026, 10, 9, 11, 15);
export const LIST = '/#!/resource-booking/list';

export const dialog = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name, exact: true });
export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });
export const resourceNames = (page: Page) => page.locator('t-resource-reservations ._resource');

/** Waits for a toast and closes it: on a phone it lies over the page's first buttons. */
export async function told(page: Page, text: string): Promise<void> {
  const toast = page.locator('b-toast').filter({ hasText: text });
  await button(toast, 'Close').click();
  await toast.waitFor({ state: 'detached' });
}

/** The parameters of a method's calls; the method is named without "Quorvel.". */
export const sent = (school: SchoolServer, method: string) =>
  school.calls.filter((call) => call.method === `Quorvel.${method}`).map(({ params }) => params);

/** Opens the page on Monday 9 November 2026. */
export async function openBooking(
  page: Page,
  school: SchoolServer,
  query = '',
  account: Username = 'employee',
): Promise<void> {
  school.clock = MONDAY;
  await page.clock.setFixedTime(MONDAY);
  await arrive(page, account, LIST + query);
}
