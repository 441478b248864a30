import { slotsOf } from '../../demo-school/evenings/evening.ts';
import { OPEN_EVENING, eveningOf } from '../../demo-school/evenings/evenings.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { choose } from '../choose.ts';
import type { Locator, Page } from '../journey.ts';

/** At this time the open evening is on 25 and 26 November. */
export const NOW = new Date(2026, 10, 9, 11, 15);
export const LIST = '/#!/parents-evening';
export const BOOKING = `${LIST}/parent/${OPEN_EVENING}`;

export const dialog = (page: Page) => page.getByRole('dialog');
export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });
export const toast = (page: Page, text: string | RegExp) => page.locator('b-toast').filter({ hasText: text }).first();
export const openEvening = ({ school }: SchoolServer) => eveningOf(OPEN_EVENING, school);

/** The parameters of a method's calls; the method is named without "Quorvel.ParentEvent". */
export const sent = (school: SchoolServer, method: string) =>
  school.calls
    .filter((call) => call.method === `Quorvel.ParentEvent${method}`)
    .map(({ params }) => Object.fromEntries(Object.entries(params).filter(([name]) => name !== 'authtoken')));

/** Opens the form for a time of the first day with a learner's teacher of a subject, in the grid or in the list. */
export async function openTime(page: Page, isMobile: boolean, learner: string, subject: string, time: string) {
  if (!isMobile) return button(page, new RegExp(`^Free ${time}, ${subject}, .*, ${learner}, 25/11`)).click();
  const lines = page.getByRole('heading', { name: learner }).first().locator('+ ul');
  await button(lines, new RegExp(`^Tap to book: .* - ${subject}$`)).click();
  await choose(dialog(page), 'Available times', time);
}

export const booked = (page: Page, time: string, subject: string) =>
  button(page, new RegExp(`^Booked ${time}.* ${subject}`));

/** Leaves the evening to this test's own family. */
export function withoutOthers(school: SchoolServer): void {
  const evening = openEvening(school);
  evening.bookings = evening.bookings.filter(({ parentId }) => parentId === '200009');
}

/** Another family is quicker. */
export function takeTime(school: SchoolServer, teacherId: string, hour: number): void {
  const evening = openEvening(school);
  const { place } = slotsOf(evening).find(({ start }) => start.getHours() === hour)!;
  evening.bookings.push({ teacherId, learnerId: '200050', parentId: '200099', place, note: '', attended: false });
}
