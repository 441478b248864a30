import { slotsOf } from '../../demo-school/evenings/evening.ts';
import { OPEN_EVENING, eveningOf } from '../../demo-school/evenings/evenings.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { choose } from '../choose.ts';
import type { Page } from '../journey.ts';
import { button } from '../parts.ts';
import { callsOf } from '../school.ts';

export { button } from '../parts.ts';
/** At this time the open evening is on 25 and 26 November. */
export { MONDAY as NOW } from '../school.ts';

export const LIST = '/#!/parents-evening';
export const BOOKING = `${LIST}/parent/${OPEN_EVENING}`;

export const dialog = (page: Page) => page.getByRole('dialog');
export const toast = (page: Page, text: string | RegExp) => page.locator('b-toast').filter({ hasText: text }).first();
export const openEvening = ({ school }: SchoolServer) => eveningOf(OPEN_EVENING, school);

export const sent = callsOf('Quorvel.ParentEvent');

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
