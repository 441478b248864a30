import type { Username } from '../../demo-school/accounts.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Page, arrive } from '../journey.ts';
import { button } from '../parts.ts';
import { MONDAY, callsOf } from '../school.ts';

export { button, dialog } from '../parts.ts';
export { MONDAY } from '../school.ts';

export const LIST = '/#!/resource-booking/list';

export const resourceNames = (page: Page) => page.locator('t-resource-reservations ._resource');

/** Waits for a toast and closes it: on a phone it lies over the page's first buttons. */
export async function told(page: Page, text: string): Promise<void> {
  const toast = page.locator('b-toast').filter({ hasText: text });
  await button(toast, 'Close').click();
  await toast.waitFor({ state: 'detached' });
}

export const sent = callsOf('Quorvel.');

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
