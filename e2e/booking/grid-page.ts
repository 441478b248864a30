import type { Username } from '../../demo-school/accounts.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Locator, type Page, arrive, expect } from '../journey.ts';
import { LIST, MONDAY, button } from './booking-page.ts';

export const dialog = (page: Page) => page.getByRole('dialog');
export const tooltip = (page: Page) => page.locator('.stbl-tooltip._visible');
export const nameOf = (page: Page, resource: string) => page.locator(`._resource[title="${resource}"]`);
export const rowOf = (page: Page, resource: string) => nameOf(page, resource).locator('..');
export const cellOf = (page: Page, resource: string, start: string) =>
  rowOf(page, resource).locator(`[role=gridcell][aria-label^="${start}"]`);
export const booking = (within: Page | Locator, text: string) =>
  within.locator('._reservation-item', { hasText: text });

/** Keeps a method's calls from the school until the function that it gives is called. */
export async function holdBack(page: Page, method: string): Promise<() => void> {
  let release!: () => void;
  const held = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/api/**', async (route) => {
    if (route.request().postDataJSON()?.method === `Quorvel.${method}`) await held;
    await route.fallback();
  });
  return release;
}

/** The day is drawn, and nothing lies over it. */
export async function settled(page: Page): Promise<void> {
  await expect(page.locator('._table')).toHaveAttribute('aria-busy', 'false');
  await expect(page.locator('b-reservations .shield')).toHaveCount(0);
}

export async function openGrid(page: Page, school: SchoolServer, account: Username = 'employee'): Promise<void> {
  school.clock = MONDAY;
  await page.clock.setSystemTime(MONDAY);
  await arrive(page, account, LIST);
  await settled(page);
}

/** A point of an element, `into` pixels from its left edge or else in its middle, once it is in view. */
export async function pointIn(target: Locator, into?: number): Promise<{ x: number; y: number }> {
  await target.evaluate(async (element) => {
    element.scrollIntoView({ block: 'nearest', inline: 'center' });
    await new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)));
  });
  const { x, y, width, height } = (await target.boundingBox())!;
  return { x: x + (into ?? width / 2), y: y + height / 2 };
}

/** Answers the open dialog with the button of this name. */
export async function answer(page: Page, name: string): Promise<void> {
  await button(dialog(page), name).click();
  await expect(dialog(page)).toHaveCount(0);
}
