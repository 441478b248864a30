import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import { OPEN_EVENING, eveningOf } from '../../demo-school/evenings/evenings.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';

export const EVENTS = '/#!/parents-evening';
export const OWN_SLOTS = `${EVENTS}/teacher/${OPEN_EVENING}`;
export const DETAILS = `${EVENTS}/event/${OPEN_EVENING}/name/Progress%20evening`;
/** A Monday, sixteen days before the evening. */
export const NOW = new Date(2026, 10, 9, 11, 15);

export const openEvening = (school: SchoolServer) => eveningOf(OPEN_EVENING, school.school);
export const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });
export const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });
export const teacherRows = (page: Page) => page.locator('t-manage-event tbody tr');

/** What the calls of a method have carried, by its name after "ParentEvent". */
export const sent = (school: SchoolServer, method: string): any[] =>
  school.calls.filter((call) => call.method === `Quorvel.ParentEvent${method}`).map(({ params }) => params);

/** Presses a button, and gives the name and the lines of the file that it saves. */
export async function savedBy(press: Locator): Promise<{ name: string; lines: string[] }> {
  const [file] = await Promise.all([press.page().waitForEvent('download'), press.press('Enter')]);
  const text = readFileSync(await file.path(), 'utf8');
  return { name: file.suggestedFilename(), lines: text.trim().split(/\r?\n/) };
}
