import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Page, expect } from '../journey.ts';
import { callsOf } from '../school.ts';

export { button, dialog } from '../parts.ts';

export const sent = callsOf('Quorvel.');

/** Does something that the school refuses once, and takes the toast out of the way. */
export async function refused(page: Page, school: SchoolServer, method: string, act: () => Promise<unknown>) {
  school.refuse(`Quorvel.${method}`, 'Not just now.');
  await act();
  await seeToast(page, 'Not just now.');
}

export async function seeToast(page: Page, text: string | RegExp): Promise<void> {
  const toast = page.locator('b-toast').filter({ hasText: text });
  await toast.getByRole('button', { name: 'Close' }).dispatchEvent('click');
  await expect(toast).toHaveCount(0);
}

export async function downloadOf(page: Page, act: () => Promise<unknown>): Promise<string> {
  const [download] = await Promise.all([page.waitForEvent('download'), act()]);
  return download.suggestedFilename();
}

/** Keeps the calls of a method from the school until the result is called. */
export async function slowed(page: Page, method: string): Promise<() => void> {
  let release!: () => void;
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/api/**', async (route) => {
    if (route.request().postDataJSON()?.method === `Quorvel.${method}`) await released;
    await route.fallback();
  });
  return release;
}
