import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Locator, type Page, expect } from '../journey.ts';
import { seeToast } from '../parts.ts';
import { MONDAY, callsOf } from '../school.ts';

export { button, dialog, openDemo, pressAfterLostAnswer, pressAndAgree, row, rows, seeToast } from '../parts.ts';
export const sent = callsOf('Quorvel.');

/** Monday 9 November 2026, in London as in Tokyo and New York. */
export async function startOnMonday(page: Page, school: SchoolServer): Promise<void> {
  school.clock = MONDAY;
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
