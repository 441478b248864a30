import type { Locator, Page } from '../journey.ts';
import { choose } from '../choose.ts';
import { button, dialog } from '../parts.ts';
import { callsOf } from '../school.ts';

export { button, dialog, row, rows } from '../parts.ts';
export { MONDAY as NOW } from '../school.ts';

export const LIST = '/#!/homework/list';

export const sent = callsOf('Quorvel.Homework');

/** Long enough for three chunks. */
export const longFile = { name: 'Slides.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(900_000, 'slides ') };
export const shortFile = { name: 'Notes.txt', mimeType: 'text/plain', buffer: Buffer.from('Read page 12.') };

/** What both forms ask for; it is due on the day of `NOW`. */
export async function fill(form: Locator, title: string): Promise<void> {
  await form.getByLabel('title').fill(title);
  await form.getByRole('combobox', { name: 'Due date' }).click();
  await button(form.page(), 'Monday, 9 November 2026').click();
  await form.getByRole('textbox', { name: 'Description' }).fill('Bring a leaf.');
}

export async function tick(page: Page, ...places: number[]): Promise<void> {
  for (const place of places) await page.locator('b-student-select').nth(place).getByRole('checkbox').click();
}

/** A new homework for the learners at these places, filled in and not sent. */
export async function fillNew(page: Page, ...places: number[]): Promise<Locator> {
  await button(page, 'Add homework').click();
  await tick(page, ...places);
  await button(page.getByRole('dialog'), 'Next').click();
  const form = dialog(page, 'Add homework');
  await fill(form, 'Leaves');
  await choose(form, 'Class', '10X/Sc');
  return form;
}

export async function enterDemo(page: Page, role: string): Promise<void> {
  await page.goto('/#!/demo');
  await button(page, new RegExp(`${role} demo`)).click();
  await page.waitForURL((url) => !url.hash.includes('demo'));
  await page.goto(LIST);
}
