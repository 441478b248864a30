import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { button, seeToast } from '../forms/forms-page.ts';
import { type Locator, type Page, expect } from '../journey.ts';

export { button, dialog, row, rows, seeToast, sent } from '../forms/forms-page.ts';

/** Monday 9 November 2026, in London as in Tokyo and New York. */
export async function startOnMonday(page: Page, school: SchoolServer): Promise<void> {
  school.clock = new Date(2026, 10, 9, 11, 15);
  await page.clock.setSystemTime('2026-11-09T12:00:00Z');
}

/** The first press is refused with one toast; two quick ones after it send one request. */
export async function pressAfterRefusal(school: SchoolServer, method: string, target: Locator): Promise<void> {
  const count = () => school.calls.filter((call) => call.method === `Quorvel.${method}`).length;
  const before = count();
  school.refuse(`Quorvel.${method}`, 'Not today.');
  await target.click();
  await expect(target.page().locator('b-toast').filter({ hasText: 'Not today.' })).toHaveCount(1);
  await seeToast(target.page(), 'Not today.');
  await target.evaluate((element: HTMLElement) => [element.click(), element.click()]);
  await expect.poll(count).toBe(before + 2);
}

export async function openDemo(page: Page, role: string, address: string): Promise<void> {
  await page.goto('/#!/demo');
  await button(page, `${role} demo`).click();
  await page.getByRole('navigation', { name: 'Main menu' }).waitFor();
  await page.goto(address);
}
