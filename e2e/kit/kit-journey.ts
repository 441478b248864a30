import { type Page, test as journey } from '../journey.ts';

/** A journey through the page that shows each piece of the kit, which only development builds have. */
export const test = journey.extend({ client: 'dist/kit/browser' });

export type KitSection = 'fields' | 'files' | 'data' | 'dialogs';

export async function openKit(page: Page, section: KitSection): Promise<void> {
  await page.goto(`/#!/kit?section=${section}`);
  await page.locator(`kit-${section}`).waitFor();
}

export { expect, type Locator, type Page } from '../journey.ts';
