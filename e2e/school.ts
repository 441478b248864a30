import type { SchoolServer } from '../demo-school/server/school-server.ts';

/** The third period of a Monday, when most journeys take place: `school.clock = MONDAY`. */
export const MONDAY = new Date(2026, 10, 9, 11, 15);

/**
 * Makes the function that gives the parameters of each call of a method. What a feature's methods all begin with is
 * said once: `const sent = callsOf('Quorvel.Homework')`.
 */
export const callsOf =
  (beginning = '') =>
  (school: SchoolServer, method: string): any[] =>
    school.calls.filter((call) => call.method === beginning + method).map(({ params }) => params);
