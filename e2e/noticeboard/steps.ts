import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Locator, type Page, expect } from '../journey.ts';

export const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });
export const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });

/** The parameters of each call of a method of the noticeboard. */
export const sent = ({ calls }: SchoolServer, method: string) =>
  calls.filter((call) => call.method === `Quorvel.Noticeboard${method}`).map(({ params }) => params);

/** A toast may lie over what is pressed next. */
export async function told(page: Page, text: string): Promise<void> {
  const toast = page.locator('b-toast', { hasText: text });
  await button(toast, 'Close').click();
  await expect(toast).toHaveCount(0);
}
