import { startSchoolServer } from '../demo-school/server/school-server.ts';
import { type Page, test as journey } from './journey.ts';

/** A journey through the page that shows each piece of the kit, which only development builds have. */
export const test = journey.extend({
  school: async ({}, use) => {
    const school = await startSchoolServer({ static: process.env['CLIENT'] ?? 'dist/kit/browser' });
    await use(school);
    await school.close();
  },
});

export type KitSection = 'fields' | 'files' | 'data' | 'dialogs';

export async function openKit(page: Page, section: KitSection): Promise<void> {
  await page.goto(`/#!/kit?section=${section}`);
  await page.locator(`kit-${section}`).waitFor();
}

export { expect, type Page } from './journey.ts';
