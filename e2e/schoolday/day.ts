import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Page, test } from '../journey.ts';

const MONDAY = new Date(2026, 10, 9, 11, 15);

/** The journeys of a file take place in the third period of a Monday. */
export function onMonday(): void {
  test.use({ contextOptions: { reducedMotion: 'reduce' } });
  test.beforeEach(async ({ page, school }) => {
    school.clock = MONDAY;
    await page.clock.setSystemTime(MONDAY);
  });
}

export const rows = (page: Page) => page.getByRole('main').locator('tbody tr');
export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const sent = (school: SchoolServer, method: string) =>
  school.calls.filter((call) => call.method.endsWith(`.${method}`)).map(({ params }) => params);

export const reply = (result: object) => ({ jsonrpc: '2.0', id: '1', result: { success: true, ...result } });

/** A toast may lie over what is pressed next. */
export async function seeToast(page: Page, text: string): Promise<void> {
  await page.locator('b-toast').filter({ hasText: text }).last().getByRole('button', { name: 'Close' }).click();
}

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

export async function openDemo(page: Page, role: string, address: string): Promise<void> {
  await page.goto('/#!/demo');
  await button(page, `${role} demo`).click();
  await page.getByRole('navigation', { name: 'Main menu' }).waitFor();
  await page.goto(address);
}
