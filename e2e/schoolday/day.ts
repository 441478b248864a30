import type { Page } from '../journey.ts';
import { callsOf } from '../school.ts';

export { button, openDemo, rows, seeToast } from '../parts.ts';
export { onMonday } from '../school.ts';

export const sent = callsOf('Quorvel.');

export const reply = (result: object) => ({ jsonrpc: '2.0', id: '1', result: { success: true, ...result } });

/** The tab or day after the one shown: by its name, or on a phone by the strip's arrow. */
export async function nextTab(page: Page, isMobile: boolean, name: string): Promise<void> {
  await page
    .getByRole('main')
    .getByRole('button', { name: isMobile ? 'Next' : name, exact: true })
    .click();
}

export async function switchChild(page: Page, isMobile: boolean, from: string, to: string): Promise<void> {
  if (isMobile)
    await page
      .getByRole('main')
      .getByRole('button', { name: `${from} Osei` })
      .click();
  await page.getByRole('button', { name: isMobile ? `${to} Osei` : to }).click();
}
