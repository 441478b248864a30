import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import { OPEN_EVENING, eveningOf } from '../../demo-school/evenings/evenings.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { callsOf } from '../school.ts';

export { button, dialog } from '../parts.ts';
/** Sixteen days before the evening. */
export { MONDAY as NOW } from '../school.ts';

export const EVENTS = '/#!/parents-evening';
export const OWN_SLOTS = `${EVENTS}/teacher/${OPEN_EVENING}`;
export const DETAILS = `${EVENTS}/event/${OPEN_EVENING}/name/Progress%20evening`;

export const openEvening = (school: SchoolServer) => eveningOf(OPEN_EVENING, school.school);
export const teacherRows = (page: Page) => page.locator('t-manage-event tbody tr');

export const sent = callsOf('Quorvel.ParentEvent');

/** Presses a button, and gives the name and the lines of the file that it saves. */
export async function savedBy(press: Locator): Promise<{ name: string; lines: string[] }> {
  const [file] = await Promise.all([press.page().waitForEvent('download'), press.press('Enter')]);
  const text = readFileSync(await file.path(), 'utf8');
  return { name: file.suggestedFilename(), lines: text.trim().split(/\r?\n/) };
}
