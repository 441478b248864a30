import { type Page, expect } from '../journey.ts';
import { button } from '../parts.ts';
import { callsOf } from '../school.ts';

export { button, dialog } from '../parts.ts';

export const sent = callsOf('Quorvel.Noticeboard');

/** A toast may lie over what is pressed next. */
export async function told(page: Page, text: string): Promise<void> {
  const toast = page.locator('b-toast', { hasText: text });
  await button(toast, 'Close').click();
  await expect(toast).toHaveCount(0);
}
