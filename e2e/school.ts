import type { SchoolServer } from '../demo-school/server/school-server.ts';
import { test } from './journey.ts';

/** The third period of a Monday, when most journeys take place: `school.clock = MONDAY`. */
export const MONDAY = new Date(2026, 10, 9, 11, 15);

/** The journeys of a file take place then, at the school and in the browser, and nothing moves on the page. */
export function onMonday(): void {
  test.use({ contextOptions: { reducedMotion: 'reduce' } });
  test.beforeEach(async ({ page, school }) => {
    school.clock = MONDAY;
    await page.clock.setSystemTime(MONDAY);
  });
}

/**
 * Makes the function that gives the parameters of each call of a method. What a feature's methods all begin with is
 * said once: `const sent = callsOf('Quorvel.Homework')`.
 */
export const callsOf =
  (beginning = '') =>
  (school: SchoolServer, method: string): any[] =>
    school.calls.filter((call) => call.method === beginning + method).map(({ params }) => params);
